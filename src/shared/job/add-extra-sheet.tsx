/*
 * Shows a form in a sheet, in which a worker lists extra work for a booking, with prices, a note
 * and a photo, and sends it. The entered values live in an `ExtrasForm`, which is held by a draft
 * for this booking; the components below read that form and write to it directly. Lines are added
 * from the suggestions or as blank ones, and each is edited in a card of its own. Sending first
 * turns on the errors at the fields, then stops at the form's problem if there is one, and
 * otherwise goes through the draft, which gets a callback to close the sheet.
 */
import { Camera, Images, PencilLine, Plus, Trash2, TriangleAlert, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';

import type { ExtraAddon } from '#/shared/booking/extra-model';
import { PickedImage } from '#/shared/files/picked-image';
import { EarlierText } from '#/shared/form/earlier-text';
import { useDraft } from '#/shared/form/use-draft';
import { PriceConverter } from '#/shared/money/price-converter';
import { Announcement } from '#/ui/announcement';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { Form } from '#/ui/fields/form';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { NumberField } from '#/ui/fields/number-field';
import { Switch } from '#/ui/fields/switch';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { type ExtraLineDraft, rangeOf } from './extra-line-draft';
import { ExtrasForm } from './extras-form';
import { useWhileOpen } from './use-while-open';
import type { WorkBooking } from './work-booking';

/** Opens the sheet that asks the customer to pay for work or material that wasn't booked. */
export function openAddExtraSheet(work: WorkBooking) {
  // Not awaited, so the sheet opens at once. `Suggestions` follows `work.addons` and shows a
  // spinner in the meantime.
  work.getAddons();
  navigator.sheet(<AddExtraSheet work={work} />, { title: t('add_extra') });
}

const AddExtraSheet = observer(function AddExtraSheet({ work }: { work: WorkBooking }) {
  const layer = useLayer();
  // The key contains the booking's id, so that each booking has a draft of its own. `useDraft`
  // creates the draft only on the first render: a different `work` passed to the same mounted
  // sheet would not replace it.
  const draft = useDraft(`extra work for ${work.id}`, () => new ExtrasForm(work), {
    isThere: (form) => form.isThere(),
  });
  const list = useRef<HTMLUListElement>(null);
  // Extra work items that the user has tried to send: their form fields show errors from then on.
  const [checked, setChecked] = useState<readonly ExtraLineDraft[]>();
  useWhileOpen(work);
  const form = draft.form.value;
  // Must stay below all hooks, since React needs the same hooks in the same order on every render.
  if (!form) return null;
  // Adds a blank line and moves the focus to the first input of the last card. This waits for the
  // next animation frame because the new card isn't on the page yet when `addLine` returns. Before
  // the first line, even the list itself is missing and `list.current` is null.
  const write = () => {
    form.addLine();
    requestAnimationFrame(() => list.current?.lastElementChild?.querySelector('input')?.focus());
  };
  const send = async () => {
    // Comes before the check for a problem, so that a failed attempt also marks the wrong fields.
    // Any array turns on the error of the note, even an empty one, because only `undefined` counts
    // as "not tried yet".
    setChecked(form.lines);
    if (form.problem) return showMessage(form.problem);
    // `earlier` comes from the draft and is handed on to the form unchanged. The sheet is closed
    // only by the second callback, so entries stay visible until the draft calls it.
    return draft.save(
      (_, earlier) => form.send(earlier),
      () => layer.close(),
    );
  };
  // Forgetting the earlier text also resets `checked`, so that errors are hidden again until the
  // next attempt. For a guest's booking, a text takes the place of the chat switch, and
  // `form.sendInChat` keeps the value it has.
  return (
    <Form send={send}>
      <div className="flex flex-col gap-5 px-5 pt-1 pb-4">
        <p className="text-hint">{t('extra_sheet_hint')}</p>
        <EarlierText draft={draft} onForget={() => setChecked(undefined)} />
        <Suggestions work={work} form={form} write={write} />
        {form.lines.length > 0 && (
          <ul ref={list} className="flex flex-col gap-3">
            {form.lines.map((line) => (
              <LineCard
                key={line.id}
                line={line}
                checked={checked?.includes(line) ?? false}
                onRemove={() => form.removeLine(line)}
              />
            ))}
          </ul>
        )}
        {/* Tells screen readers about an added extra, which appears below the pressed button. */}
        <Announcement
          of={String(form.lines.length)}
        >{`${t('crm_total')} ${PriceConverter.exactly(form.total)}`}</Announcement>
        <TextField
          label={t('extra_note')}
          rows={2}
          value={form.note}
          onChange={(note) => (form.note = note)}
          error={checked ? form.noteProblem : undefined}
        />
        <PhotoRow form={form} />
        {work.booking?.isGuest ? (
          <p className="tinted rounded-lg p-3 [--tint:var(--secondary)]">{t('extra_call_guest')}</p>
        ) : (
          <Switch
            label={t('extra_send_in_chat')}
            on={form.sendInChat}
            onChange={(on) => (form.sendInChat = on)}
          />
        )}
      </div>
      <div className="bg-card border-line sticky bottom-0 z-1 border-t px-5 pt-3 pb-5">
        <p className="mb-3 flex items-baseline justify-between gap-3 font-bold">
          {t('crm_total')}
          <span dir="ltr" className="text-large text-brand">
            {PriceConverter.exactly(form.total)}
          </span>
        </p>
        <Button type="submit" wide disabled={form.lines.length === 0}>
          {t('extra_submit')}
        </Button>
      </div>
    </Form>
  );
});

interface FormProps {
  form: ExtrasForm;
}

interface SuggestionsProps extends FormProps {
  work: WorkBooking;
  /**
   * Adds a line without an `addon` and focuses it. The chips call `form.addLine` themselves and
   * leave the focus alone.
   */
  write: () => void;
}

/** Buttons for extra work that is often needed, and one for any other extra work. */
const Suggestions = observer(function Suggestions({ work, form, write }: SuggestionsProps) {
  // `value` is undefined until suggestions have arrived. The spinner appears only while there are
  // none to show, so suggestions that are already there stay visible during another load.
  const { value = [], loading } = work.addons;
  return (
    <section>
      <h3 className="mb-2 font-medium">{t('extra_suggested')}</h3>
      <div className="flex flex-wrap gap-2">
        {value.map((addon) => (
          <Chip key={addon.id} icon={<Plus size={16} aria-hidden />} onClick={() => form.addLine(addon)}>
            {labelOf(addon)}
          </Chip>
        ))}
        {value.length === 0 &&
          (loading ? <Spinner size={20} /> : <p className="text-hint">{t('extra_no_suggestions')}</p>)}
      </div>
      <Button
        small
        look="plain"
        className="-ms-3 mt-2"
        icon={<PencilLine size={18} aria-hidden />}
        onClick={write}
      >
        {t('extra_custom_line')}
      </Button>
    </section>
  );
});

/** Returns the label of a suggested extra, such as "Gas refill · ৳500–৳800/kg". */
function labelOf(addon: ExtraAddon) {
  const { name = '', unit } = addon;
  const range = rangeOf(addon);
  // Without a range there are no prices to show, and the unit is left out too.
  if (!range) return name;
  const prices = [range.min, range.max].map(PriceConverter.exactly).join('–');
  // Without a unit, the label ends after the prices, as in "Gas refill · ৳500–৳800".
  return `${name} · ${prices}${unit ? `/${unit}` : ''}`;
}

interface LineProps {
  line: ExtraLineDraft;
  /** Whether wrong fields show their error: only after the user has tried to send the form. */
  checked: boolean;
  /**
   * The card can't remove its line itself, since the list belongs to the form.
   */
  onRemove: () => void;
}

const LineCard = observer(function LineCard({ line, checked, onRemove }: LineProps) {
  const { name, unitPrice, problems, range, needsNote } = line;
  // A blank new line shows no problem until the user has tried to send it. As soon as it has a
  // name or a price above 0, its problem appears: with the name "Pipe" and the price 0,
  // `line.problem` is read even though `checked` is false.
  const problem = checked || name || unitPrice > 0 ? line.problem : undefined;
  // Returns the error for a field only if it is the one that the line reports as its `problem`. If
  // the name and the price are both wrong and `problem` is that of the name, only the name is
  // marked; the price follows once the name is right and `problem` has changed.
  const errorOf = (field: keyof typeof problems) =>
    checked && problems[field] === problem ? problem : undefined;
  const usual =
    range &&
    t('extra_allowed', { from: PriceConverter.exactly(range.min), to: PriceConverter.exactly(range.max) });
  // The problem has two places: before an attempt to send, it is in the status text at the bottom
  // of the card, and afterwards at the field. The border turns red in both cases. The warning for
  // `needsNote` is independent of this and doesn't colour the border.
  return (
    <li className={`rounded-xl border p-3 ${problem ? 'border-danger/60' : 'border-line'}`}>
      <div className="flex items-end gap-1">
        <TextField
          onKeyDown={enterLeadsOn}
          label={t(line.addon ? 'extra_item_suggested' : 'extra_item_name')}
          value={name}
          onChange={(text) => (line.name = text)}
          error={errorOf('name')}
        />
        <button
          type="button"
          aria-label={`${word('remove')}: ${name}`}
          onClick={onRemove}
          className="icon-button text-danger size-11 shrink-0"
        >
          <Trash2 size={19} />
        </button>
      </div>
      <div className="mt-3 flex items-start gap-3">
        <NumberField
          className="!w-24 shrink-0"
          onKeyDown={enterLeadsOn}
          label={t('extra_qty')}
          value={line.typedQuantity}
          onChange={(text) => (line.typedQuantity = text)}
          error={errorOf('quantity')}
        />
        <div className="flex-1">
          <NumberField
            onKeyDown={enterLeadsOn}
            label={t('extra_unit_price')}
            value={line.typedPrice}
            onChange={(text) => (line.typedPrice = text)}
            error={errorOf('price')}
            before={PriceConverter.getCurrency()}
            hint={usual}
          />
          {errorOf('price') && usual && <p className="text-hint text-small">{usual}</p>}
        </div>
      </div>
      <div className="mt-2 flex items-baseline justify-between gap-3">
        <p role="status" className={`text-small ${problem ? 'text-danger' : 'flex gap-1.5'}`}>
          {needsNote && (
            <>
              <TriangleAlert size={16} aria-hidden className="text-secondary mt-0.5 shrink-0" />
              {t('extra_warn_above_max')}
            </>
          )}
          {!checked && problem}
        </p>
        <b dir="ltr" className="shrink-0">
          {PriceConverter.exactly(line.total)}
        </b>
      </div>
    </li>
  );
});

/**
 * Handles the form's only photo: a press on the small picture clears it. Both buttons ignore the
 * promise of `pickPhoto`, so the row shows a new photo only once it is in `form.photo`. The
 * announcement is tied to the file's name and modification time, because its text is the same for
 * every photo and wouldn't reveal that one was replaced by another.
 */
const PhotoRow = observer(function PhotoRow({ form }: FormProps) {
  const { photo } = form;
  return (
    <div className="flex items-center gap-2">
      {photo && (
        <button
          type="button"
          aria-label={`${word('remove')}: ${t('extra_photo')}`}
          onClick={() => (form.photo = undefined)}
          className="relative me-1 shrink-0"
        >
          <PickedImage file={photo} className="size-14" />
          <span className="bg-card text-danger absolute -end-1.5 -top-1.5 grid size-6 place-items-center rounded-full shadow">
            <X size={14} aria-hidden />
          </span>
        </button>
      )}
      <span className="min-w-0 flex-1">{t('extra_photo')}</span>
      <Announcement of={photo ? `${photo.name} ${photo.lastModified}` : ''}>
        {photo ? t('extra_photo_is_there') : ''}
      </Announcement>
      <button
        type="button"
        aria-label={t('take_photo')}
        onClick={() => void form.pickPhoto(true)}
        className="icon-button text-brand size-11"
      >
        <Camera size={22} />
      </button>
      <button
        type="button"
        aria-label={t('upload_image')}
        onClick={() => void form.pickPhoto(false)}
        className="icon-button text-brand size-11"
      >
        <Images size={22} />
      </button>
    </div>
  );
});
