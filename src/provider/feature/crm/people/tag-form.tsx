import { Check } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';

import type { CrmTag } from '#/shared/crm/crm-models';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { PvCrmTagsController } from './tags-controller';

const colors = [
  '#3B82F6',
  '#10B981',
  '#F59E0B',
  '#EF4444',
  '#8B5CF6',
  '#EC4899',
  '#14B8A6',
  '#6B7280',
] as const;

/** Makes a new tag, or changes this one. */
export const openTagForm = (tag: CrmTag = {}) =>
  navigator.sheet(<TagForm tag={tag} />, { title: t(tag.id ? 'crm_edit_tag' : 'crm_add_tag') });

const TagForm = observer(function TagForm({ tag }: { tag: CrmTag }) {
  const layer = useLayer();
  const controller = find(PvCrmTagsController);
  const [entry] = useState(() => controller.newEntry());
  const [name, setName] = useState(tag.name ?? '');
  const [color, setColor] = useState(tag.color ?? colors[0]);
  const [checked, setChecked] = useState(false);
  const [busy, setBusy] = useState(false);
  const save = async (event: FormEvent) => {
    event.preventDefault();
    setChecked(true);
    if (!name.trim() || busy) return;
    setBusy(true);
    const written = { name: name.trim(), color };
    const isSaved = await (tag.id ? controller.saveTag(tag.id, written) : controller.addTag(entry, written));
    setBusy(false);
    if (isSaved) layer.close();
  };
  return (
    <form noValidate onSubmit={(event) => void save(event)} className="flex flex-col gap-5 px-5 pt-3 pb-5">
      <TextField
        starred
        label={t('crm_tag_name')}
        value={name}
        onChange={setName}
        error={checked && !name.trim() ? t('crm_required') : undefined}
      />
      <div role="group" aria-label={t('crm_tag_color')} className="flex flex-wrap gap-2.5">
        {colors.map((one, index) => (
          <button
            key={one}
            type="button"
            aria-label={`${t('crm_tag_color')} ${index + 1}`}
            aria-pressed={one === color.toUpperCase()}
            style={{ background: one }}
            onClick={() => setColor(one)}
            className="grid size-11 place-items-center rounded-full text-white"
          >
            {one === color.toUpperCase() && <Check size={22} strokeWidth={3} aria-hidden />}
          </button>
        ))}
      </div>
      <Button type="submit" wide busy={busy}>
        {t('save')}
      </Button>
    </form>
  );
});
