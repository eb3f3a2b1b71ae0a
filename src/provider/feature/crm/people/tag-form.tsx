/*
 * Lets the user add or change a tag in a sheet. `openTagForm` opens the sheet, and `useRecord`
 * learns from `tagRecords` how to build the form and how to list, save and remove tags. The fields
 * write into the `TagForm`, whose `content` is what the repo sends.
 */
import { Check } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { CrmTag } from '#/shared/crm/crm-models';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { TextField } from '#/ui/fields/text-field';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { type Records, useRecord } from '../crm-records';
import { PvCrmRepo } from '../pv-crm-repo';
import { askForTags } from './tags-controller';

/**
 * Keep these in upper case: `Colors` turns the tag's colour into upper case before comparing. The
 * first one is preset for a new tag.
 */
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

class TagForm extends Fields<{ name: string; color: string }> {
  /**
   * Because of the trimming, a name of nothing but spaces becomes '' and fails the `isComplete`
   * check of the sheet.
   */
  get content() {
    return { name: this.values.name.trim(), color: this.values.color };
  }
}

export function tagRecords(): Records<CrmTag, TagForm> {
  const repo = find(PvCrmRepo);
  return {
    name: 'tag',
    form: ({ name = '', color = colors[0] }) => new TagForm({ name, color }),
    list: askForTags,
    // For a new tag there is no known record, so the id is undefined and the repo creates one.
    save: (known, content) => repo.saveTag(known?.id, content),
    remove: (id) => repo.deleteTag(id),
  };
}

export const openTagForm = (id?: string) =>
  navigator.sheet(<TagSheet id={id} />, { title: t(id ? 'crm_edit_tag' : 'crm_add_tag') });

const TagSheet = observer(function TagSheet({ id }: { id: string | undefined }) {
  const { draft, save } = useRecord(tagRecords, { id });
  return (
    <SheetForm draft={draft} send={save} button={t('save')} isComplete={({ content }) => content.name !== ''}>
      {(form, checked) => (
        <>
          <TextField
            starred
            label={t('crm_tag_name')}
            {...form.field('name')}
            error={checked && !form.content.name ? t('crm_required') : undefined}
          />
          <Colors color={form.values.color} onChange={(color) => form.write({ color })} />
        </>
      )}
    </SheetForm>
  );
});

interface ColorsProps {
  color: string;
  onChange: (color: string) => void;
}

/**
 * A colour outside the list, such as "#80EF4444", marks no button as pressed. It stays in the form
 * until the user picks another.
 */
const Colors = ({ color, onChange }: ColorsProps) => (
  <div role="group" aria-label={t('crm_tag_color')} className="flex flex-wrap gap-2.5">
    {colors.map((one, index) => (
      <button
        key={one}
        type="button"
        aria-label={`${t('crm_tag_color')} ${index + 1}`}
        aria-pressed={one === color.toUpperCase()}
        style={{ background: one }}
        onClick={() => onChange(one)}
        className="grid size-11 place-items-center rounded-full text-white"
      >
        {one === color.toUpperCase() && <Check size={22} strokeWidth={3} aria-hidden />}
      </button>
    ))}
  </div>
);
