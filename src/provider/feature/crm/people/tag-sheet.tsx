import { Tag } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Loaded } from '#/shared/api/loaded';
import { changeCrm } from '#/shared/crm/crm-answer';
import type { CrmCustomer } from '#/shared/crm/crm-models';
import { Button } from '#/ui/button';
import { EmptyView } from '#/ui/empty-view';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { PvCrmRepo } from '../pv-crm-repo';
import { TagChips } from './tag-chips';
import { PvCrmTagsController } from './tags-controller';

/** Lets the provider choose a customer's tags. */
export function openTagSheet(customer: CrmCustomer) {
  void find(PvCrmTagsController).getTags();
  return navigator.sheet(<TagSheet customer={customer} />, { title: t('crm_tags') });
}

const TagSheet = observer(function TagSheet({
  customer: { id = '', tags: own = [] },
}: {
  customer: CrmCustomer;
}) {
  const layer = useLayer();
  const { tags } = find(PvCrmTagsController);
  const [chosen, setChosen] = useState(() => own.map((tag) => tag.id ?? ''));
  const [busy, setBusy] = useState(false);
  const save = async () => {
    setBusy(true);
    const isSaved = await changeCrm(find(PvCrmRepo).setCustomerTags(id, chosen));
    setBusy(false);
    if (isSaved) layer.close();
  };
  return (
    <div className="flex flex-col gap-5 px-5 pt-4 pb-5">
      <Loaded load={tags}>
        {(all) => (
          <>
            {all.length === 0 ? (
              <EmptyView picture={<Tag size={48} strokeWidth={1.5} />} title={t('crm_no_tags')} />
            ) : (
              <TagChips tags={all} chosen={chosen} onChange={setChosen} />
            )}
            <Button wide busy={busy} onClick={() => void save()}>
              {t('save')}
            </Button>
          </>
        )}
      </Loaded>
    </div>
  );
});
