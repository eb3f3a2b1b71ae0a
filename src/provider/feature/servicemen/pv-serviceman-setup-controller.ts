import { PvDashboardController } from '#/provider/feature/dashboard/pv-dashboard-controller';
import type { Answer } from '#/shared/api/answer';
import { ask, askForOne, orSayWhy, ReadFailure } from '#/shared/api/ask';
import { change, whenDone, whether } from '#/shared/api/change';
import { PagedList, pageOf } from '#/shared/api/paged-list';
import { refusalsIn } from '#/shared/form/refusals';
import { news } from '#/shared/news/news';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t, type TextKey } from '#/ui/texts';

import { newServiceman } from './new-serviceman';
import { PvServicemanRepo } from './pv-serviceman-repo';
import { ServicemanForm, type Step } from './serviceman-form';
import { openServicemanLimit } from './serviceman-limit';
import { nameOf, readServiceman, ServicemanModel } from './serviceman-model';

const readPage = pageOf(ServicemanModel).read;

const taken: Readonly<Record<string, { text: TextKey; step: Step } | undefined>> = {
  email: { text: 'the_account_email_has_already_been_taken', step: 'account' },
  phone: { text: 'the_account_phone_has_already_been_taken', step: 'general' },
};

/** Callback that opens the form's step with the refused fields, and shows the errors there. */
export type ShowRefused = (step: Step, refused: ReturnType<typeof refusalsIn>) => void;

/** The provider's servicemen, and the requests that change them. */
export class PvServicemanSetupController {
  readonly servicemanList = new PagedList<ServicemanModel>();
  private readonly repo = find(PvServicemanRepo);

  getAllServicemanList() {
    return this.servicemanList.from((page) => ask(this.repo.getAllServicemanData(page, 'all'), readPage));
  }

  /** Loads a serviceman. Returns `null` when he doesn't exist. */
  getServiceman(id: string) {
    return askForOne(this.repo.getServicemanDetails(id), readServiceman);
  }

  async begin(id: string) {
    const serviceman = await this.getServiceman(id);
    return serviceman && !(serviceman instanceof ReadFailure) ? new ServicemanForm(serviceman) : serviceman;
  }

  /** Adds a serviceman. If the server refuses some fields, `show` opens their step of the form. */
  add(form: ServicemanForm, show: ShowRefused, earlier?: ServicemanForm) {
    const entry = (form.entry ??= newServiceman(earlier?.sent({ withPassword: false })));
    return change(entry.send(form.sent({ withPassword: true })), {
      about: { team: {} },
      isDone: entry.hasArrived,
      doneText: t('serviceman_added_successfully'),
      refused(answer) {
        const [error] = answer.errors;
        if (answer.statusCode === 403) void openServicemanLimit(error?.message ?? answer.message);
        return answer.statusCode === 403 || refuse(answer, show, { isNew: true });
      },
    });
  }

  /** Saves changes to a serviceman. The password is only sent if the provider has entered a new one. */
  update(form: ServicemanForm, { withPassword }: { withPassword: boolean }, show: ShowRefused) {
    const { id = '' } = form.serviceman ?? {};
    const { fields, files } = form.sent({ withPassword });
    // The server never returns passwords. So after a lost response, the app can only check whether the
    // changes were saved if another field has changed, too.
    const canBeSeen = !form.isIn(new ServicemanForm(form.serviceman));
    return change(this.repo.editServicemanInfo(id, fields, files), {
      about: { team: {} },
      isDone: async () => canBeSeen && whether(this.begin(id), (now) => now !== null && form.isIn(now)),
      doneText: t(withPassword ? 'serviceman_password_updated' : 'serviceman_info_updated'),
      refused: (answer) => refuse(answer, show),
    });
  }

  deleteServiceman(id: string) {
    const deleted = change(this.repo.deleteServiceman(id), {
      codes: ['default_delete_200'],
      about: { team: {} },
      isDone: () => whether(this.getServiceman(id), (now) => now === null),
      doneText: t('serviceman_delete'),
    });
    return whenDone(deleted, () => {
      void this.servicemanList.remove(id);
      find(PvDashboardController).removeServiceman(id);
    });
  }

  async changeServicemanStatus(id: string, isActive: boolean) {
    // The request toggles the status, so load the current status first: another device or an earlier attempt
    // may have changed it already.
    const known = await orSayWhy(this.getServiceman(id));
    if (known === undefined) return false;
    if (!known || known.user.isActive === isActive) {
      news.tell('team', {});
      return true;
    }
    return change(this.repo.changeServicemanStatus(id), {
      codes: ['default_200'],
      about: { team: { switched: id } },
      isToggle: true,
      isDone: () => whether(this.getServiceman(id), (now) => now?.user.isActive === isActive),
      doneText: t(isActive ? 'serviceman_is_back' : 'serviceman_is_off_work', { name: nameOf(known) }),
    });
  }
}

function refuse(answer: Answer, show: ShowRefused, { isNew = false } = {}) {
  const { statusCode, errors } = answer;
  const [error] = errors;
  const { text, step } = taken[error?.code ?? ''] ?? {};
  if (step) show(step, refusalsIn(answer));
  if (statusCode !== 400 || !error) return false;
  showMessage(text && !isNew ? t(text) : error.message);
  return true;
}
