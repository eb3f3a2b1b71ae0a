import { ask, ReadFailure } from '#/shared/api/ask';
import { NewEntry } from '#/shared/api/new-entry';
import { pageOf } from '#/shared/api/paged-list';
import { find } from '#/ui/registry';

import { PvServicemanRepo } from './pv-serviceman-repo';
import type { ServicemanForm } from './serviceman-form';
import { ServicemanModel } from './serviceman-model';

type Sent = ReturnType<ServicemanForm['sent']>;

/** Request that adds a serviceman. If the response was lost, a retry doesn't add him twice. */
export type NewServiceman = ReturnType<typeof newServiceman>;
export function newServiceman(earlier?: Sent) {
  const repo = find(PvServicemanRepo);
  let entered = earlier?.files ?? [];
  return new NewEntry<ServicemanModel, Sent>(
    {
      list: async ({ fields }) => {
        for (let number = 1; ; number++) {
          const page = await ask(repo.getAllServicemanData(number, 'all'), pageOf(ServicemanModel).read);
          if (page instanceof ReadFailure) return page;
          const found = page.data.filter(({ user }) => user.phone === fields.phone);
          if (found.length > 0 || number >= page.lastPage) return found;
        }
      },
      // Returns whether an earlier request has added this serviceman. The phone number alone doesn't prove
      // it, because another serviceman may have had the same number before.
      isSame: ({ user }, { fields }) =>
        user.email === fields.email &&
        user.firstName === fields.first_name &&
        user.identificationNumber === fields.identity_number,
      isUnique: true,
      send: (arrived, { fields, files }) => {
        // If an earlier attempt has added this serviceman, update him. If the phone number has changed since,
        // the form is now for somebody else.
        if (arrived && arrived.user.phone === fields.phone) {
          const fresh = files.filter(({ file }) => !entered.some((one) => one.file === file));
          return repo.editServicemanInfo(arrived.id, fields, fresh);
        }
        entered = files;
        return repo.addNewServiceman(fields, files);
      },
    },
    earlier,
  );
}
