/*
 * Lets the user choose the tags of one customer. The sheet loads all tags through the controller,
 * while the choice lives in a form that starts with the customer's present tags. Saving sends the
 * whole choice, not just the differences.
 */
import { Tag } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { askForOne } from '#/shared/api/ask';
import { whenDone, whether } from '#/shared/api/change';
import { Loaded } from '#/shared/api/loaded';
import { changeCrm } from '#/shared/crm/change-crm';
import { CrmCustomer } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { EmptyView } from '#/ui/status/empty-view';
import { t } from '#/ui/texts';

import { saysSame } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { TagChips } from './tag-chips';
import { PvCrmTagsController } from './tags-controller';

export const openTagSheet = (customer: CrmCustomer) =>
  navigator.sheet(<TagSheet customer={customer} />, { title: t('crm_tags') });

/**
 * A missing customer or tag list counts as no tags.
 */
const idsOf = (customer: CrmCustomer | null) => (customer?.tags ?? []).map(({ id = '' }) => id);

const TagSheet = observer(function TagSheet({ customer }: { customer: CrmCustomer }) {
  const { id = '' } = customer;
  const layer = useLayer();
  const controller = find(PvCrmTagsController);
  useFresh(() => controller.getTags(), ['crm']);
  // The function runs only for the first render, so drawing the sheet again doesn't undo what the
  // user has chosen since.
  const [form] = useState(() => new Fields({ chosen: idsOf(customer) }));
  const save = async () => {
    const repo = find(PvCrmRepo);
    // Kept from before the request, because the user can go on choosing while it runs.
    const { chosen } = form.values;
    const now = () => askForOne(repo.getCustomer(id), CrmCustomer.read);
    const saved = changeCrm(repo.setCustomerTags(id, chosen), {
      // This `customer` is the one just read from the server, not the prop, which still has the
      // old tags.
      isDone: () => whether(now(), (customer) => saysSame({ ids: idsOf(customer) }, { ids: chosen })),
    });
    // Compares the arrays themselves, not their ids. Each click on a chip writes a new array, so a
    // choice changed during saving keeps the sheet open.
    await whenDone(saved, () => chosen === form.values.chosen && layer.close());
  };
  return (
    <div className="flex flex-col gap-5 px-5 pt-4 pb-5">
      <Loaded load={controller.tags}>
        {(all) => (
          <>
            {all.length === 0 ? (
              <EmptyView picture={<Tag />} title={t('crm_no_tags')} />
            ) : (
              <TagChips
                tags={all}
                chosen={form.values.chosen}
                onChange={(chosen) => form.write({ chosen })}
              />
            )}
            <Button wide onClick={save}>
              {t('save')}
            </Button>
          </>
        )}
      </Loaded>
    </div>
  );
});
