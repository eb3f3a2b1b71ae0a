/*
 * Shows the tags as cards, where the user can add, change and delete them. The list comes from the
 * controller, and the sheet of `openTagForm` does the adding and changing. Deleting asks first,
 * then hands the same `tagRecords` to `deleteRecord` that the form works with.
 */
import { Plus, Tag, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Loaded } from '#/shared/api/loaded';
import type { CrmTag } from '#/shared/crm/crm-models';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { confirm } from '#/ui/panels/confirm';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { deleteRecord } from '../crm-records';
import { tagColor } from './tag-color';
import { openTagForm, tagRecords } from './tag-form';
import { PvCrmTagsController } from './tags-controller';

/**
 * Shared by the placeholder and the real list, so that the cards appear in the same columns as the
 * skeletons.
 */
const grid = 'tablet:grid-cols-2 grid gap-3';

export default observer(function PvCrmTagsScreen() {
  const controller = find(PvCrmTagsController);
  useFresh(() => controller.getTags(), ['crm']);
  const add = (
    <Button wide icon={<Plus size={20} aria-hidden />} onClick={() => openTagForm()}>
      {t('crm_add_tag')}
    </Button>
  );
  // The add button has one of two places. A loaded list without tags shows it in the empty view,
  // and `adds` gets nothing, or it would appear twice. Before the first load `value?.length` is
  // undefined, not 0, so `adds` has the button.
  return (
    <Screen
      cards
      width={720}
      title={t('crm_tags')}
      onRefresh={() => controller.getTags()}
      adds={controller.tags.value?.length === 0 ? undefined : add}
    >
      <Loaded
        load={controller.tags}
        placeholder={
          <Skeletons count={4} className={grid}>
            <Skeleton className="h-14 rounded-xl" />
          </Skeletons>
        }
      >
        {(tags) =>
          tags.length === 0 ? (
            <EmptyView picture={<Tag />} title={t('crm_no_tags')}>
              {add}
            </EmptyView>
          ) : (
            <ul className={grid}>
              {tags.map((tag) => (
                <TagCard key={tag.id} tag={tag} />
              ))}
            </ul>
          )
        }
      </Loaded>
    </Screen>
  );
});

const TagCard = observer(function TagCard({ tag }: { tag: CrmTag }) {
  const { id = '', name = '', color, isDefault } = tag;
  const askToDelete = () =>
    confirm({
      title: t('crm_delete_tag_q'),
      description: name,
      yes: t('delete'),
      danger: true,
      // The records are built only when this runs, not each time the card is drawn. Their `remove`
      // calls the repo's `deleteTag`.
      run: () => deleteRecord(tagRecords(), id),
    });
  // The dot is hidden from screen readers, since the name already tells the tag. The delete button
  // has only an icon, so its label includes the name to tell the cards apart, and `z-1` lifts it
  // above the rest of the card to get its own clicks.
  return (
    <li className="card card-link flex min-h-14 items-center gap-3 py-1.5 ps-4 pe-1.5">
      <span aria-hidden className="size-4 shrink-0 rounded-full" style={{ background: tagColor(color) }} />
      <div className="flex min-w-0 flex-1 flex-wrap items-center gap-x-3 gap-y-1">
        <button
          type="button"
          onClick={() => openTagForm(id)}
          className="card-cover me-auto text-start font-medium wrap-anywhere"
        >
          {name}
        </button>
        {isDefault && <Chip>{t('crm_default')}</Chip>}
      </div>
      <button
        type="button"
        aria-label={`${t('delete')}: ${name}`}
        onClick={() => void askToDelete()}
        className="icon-button text-danger relative z-1"
      >
        <Trash2 size={19} />
      </button>
    </li>
  );
});
