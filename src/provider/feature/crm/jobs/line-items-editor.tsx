/*
 * Draws the items as rows of fields but keeps no copy of them: an edit builds a new array and
 * hands it to `onChange`, and the parent is expected to pass it back as `lines`. A row reports
 * just the fields that changed, and the editor merges them into the item with the same key.
 * Quantity and price remain text as typed, and numbers are derived from them only for the amount
 * at the end of a row.
 */
import { Package, Plus, Trash2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';

import { PriceConverter } from '#/shared/money/price-converter';
import { useFresh } from '#/shared/news/use-fresh';
import { Button } from '#/ui/button';
import { enterLeadsOn } from '#/ui/fields/next-field';
import { NumberField } from '#/ui/fields/number-field';
import { TextField } from '#/ui/fields/text-field';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';
import { word } from '#/ui/words';

import { PvCrmCatalogueController } from './catalogue-controller';
import { addLine, figuresOf, type Line, problemsOf } from './lines';
import { pickFromCatalogue } from './pick-from-catalogue';

interface EditorProps {
  lines: readonly Line[];
  onChange: (lines: readonly Line[]) => void;
  /** Whether the fields show their errors, as after the first attempt to save. */
  checked: boolean;
}

/**
 * Editor for the items of a job, an invoice or an offer. The user types an item or takes it from the
 * catalogue.
 */
export const PvCrmLineItemsEditor = observer(function PvCrmLineItemsEditor({
  lines,
  onChange,
  checked,
}: EditorProps) {
  const list = useRef<HTMLUListElement>(null);
  // An empty list has no field that could carry the error, so a paragraph shows it. Its `tabIndex`
  // of -1 lets a script focus it while the Tab key passes it by.
  const isMissing = checked && lines.length === 0;
  useFresh(() => find(PvCrmCatalogueController).getCatalogue(), ['crm']);
  // If the picker returns no line, nothing changes. Otherwise the line is given to `addLine`,
  // which also drops empty items: an empty one and 'Tap' become 'Tap' and 'AC wash'.
  const pick = async () => {
    const line = await pickFromCatalogue();
    if (line) onChange(addLine(lines, line));
  };
  const write = () => {
    onChange(addLine(lines));
    // The new row gets into the page only when the parent has rendered the new array, so the focus
    // waits for the next frame. `addLine` appends, which makes the new row the last child, and the
    // first input in it is the name.
    requestAnimationFrame(() => list.current?.lastElementChild?.querySelector('input')?.focus());
  };
  return (
    <div className="flex flex-col gap-3">
      {lines.length > 0 && (
        <ul ref={list} className="flex flex-col gap-3">
          {lines.map((line) => (
            <LineRow
              key={line.key}
              line={line}
              checked={checked}
              onChange={(change) =>
                onChange(lines.map((one) => (one.key === line.key ? { ...one, ...change } : one)))
              }
              onRemove={() => onChange(lines.filter((one) => one.key !== line.key))}
            />
          ))}
        </ul>
      )}
      {isMissing && (
        <p data-invalid tabIndex={-1} className="text-danger text-small">
          {t('crm_items_required')}
        </p>
      )}
      <div className="flex flex-wrap gap-3 *:flex-1 *:!px-2">
        <Button look="outlined" icon={<Package size={19} aria-hidden />} onClick={() => void pick()}>
          {t('crm_add_from_catalog')}
        </Button>
        <Button look="outlined" icon={<Plus size={19} aria-hidden />} onClick={write}>
          {t('crm_add_line')}
        </Button>
      </div>
    </div>
  );
});

interface RowProps {
  line: Line;
  checked: boolean;
  /**
   * A change of `{ price: '1200' }` leaves the name, the quantity, the key and the catalogue ids
   * of the item as they were.
   */
  onChange: (change: Partial<Line>) => void;
  onRemove: () => void;
}

const LineRow = observer(function LineRow({ line, checked, onChange, onRemove }: RowProps) {
  // Before the first check this is undefined, and so is the error of each field below.
  const problems = checked ? problemsOf(line) : undefined;
  // The amount is shown even while a field has an error: a text that can't be read counts as 0, so
  // the row shows an amount of zero until it is corrected.
  const { quantity, unitPrice } = figuresOf(line);
  return (
    <li className="border-line @container relative rounded-xl border p-3">
      <div className="pe-12">
        <TextField
          starred
          onKeyDown={enterLeadsOn}
          label={t('crm_item_name')}
          value={line.name}
          onChange={(name) => onChange({ name })}
          error={problems?.name}
          before={
            (line.crmServiceId || line.crmPackageId) && (
              <Package size={18} aria-hidden className="text-hint shrink-0" />
            )
          }
        />
      </div>
      <div className="mt-3 flex flex-wrap items-start gap-x-3 @min-[max(298px,17.5rem)]:flex-nowrap">
        <NumberField
          className="min-w-18 flex-1"
          onKeyDown={enterLeadsOn}
          label={t('crm_qty')}
          value={line.quantity}
          onChange={(typed) => onChange({ quantity: typed })}
          error={problems?.quantity}
        />
        <NumberField
          className="flex-2"
          onKeyDown={enterLeadsOn}
          label={t('crm_unit_price')}
          value={line.price}
          onChange={(price) => onChange({ price })}
          error={problems?.price}
          before={PriceConverter.getCurrency()}
        />
        <b
          dir="ltr"
          className="mt-2 w-full shrink-0 text-end wrap-anywhere @min-[max(298px,17.5rem)]:mt-9.5 @min-[max(298px,17.5rem)]:w-22"
        >
          {PriceConverter.exactly(quantity * unitPrice)}
        </b>
      </div>
      {/* This button comes last, so that the Tab key reaches the fields first. */}
      <button
        type="button"
        aria-label={`${word('remove')}: ${line.name}`}
        onClick={onRemove}
        className="icon-button text-danger absolute end-3 top-10 shrink-0"
      >
        <Trash2 size={19} />
      </button>
    </li>
  );
});
