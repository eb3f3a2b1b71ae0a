/*
 * Lets the user edit a draft of a report's filter and hands it to that report's controller. The
 * options come from the controller's latest response, and the draft stays local until the button
 * "Filter" passes it to `report.apply`. Which fields show, and whether days are required, depends
 * on the kind of report.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { Button } from '#/ui/button';
import { DateField } from '#/ui/fields/date-field';
import { focusFirstError } from '#/ui/fields/focus-first-error';
import { SelectField } from '#/ui/fields/select-field';
import { useLayer } from '#/ui/layer';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

import { dateRanges, type ReportFilter } from './report-filter';
import type { ReportOption } from './report-models';
import { type ReportKind, reports } from './reports';

/** Filter of a report. The button "Filter" applies the choices; "back" discards them. */
export default observer(function ReportSearchFilter({ report: kind }: { report: ReportKind }) {
  const report = reports[kind]();
  const { choices } = report;
  const layer = useLayer();
  const form = useRef<HTMLDivElement>(null);
  // The applied filter is just the starting value. Later changes to `report.filter` don't reach
  // the draft, so `clear` has to empty both.
  const [draft, setDraft] = useState(report.filter);
  // Becomes true at the first press of "Filter", so that missing days aren't marked as errors
  // before that.
  const [checked, setChecked] = useState(false);
  // Merges one choice into the draft. An `undefined` value overwrites the old choice, which is how
  // a field goes back to "all".
  const change = (choice: ReportFilter) => setDraft({ ...draft, ...choice });

  // After a reload of this page, load the options first.
  useEffect(() => {
    // Missing `zones` means that no response has been read yet. An empty list counts as loaded and
    // causes no second request.
    if (!report.choices.zones) void report.open();
  }, [report]);

  const { zone, category, subCategory, dateRange = 'all_time', from, to } = draft;
  const isCustom = dateRange === 'custom_date';
  // Only the booking report insists on both days. The others accept an open range, for which
  // `bodyOf` sends null as the missing end.
  const needsDays = kind === 'booking' && isCustom;
  // The page closes only after the report has loaded. `report.apply` drops the new filter if its
  // page has been left by the time the response comes, so closing earlier would lose the choices.
  const apply = async () => {
    setChecked(true);
    if (needsDays && !(from && to)) return focusFirstError(form.current);
    await report.apply(draft);
    layer.close();
  };
  // Empties the draft and loads the report without a filter on its first tab. The page stays open,
  // so the user can make new choices.
  const clear = () => {
    setDraft({});
    setChecked(false);
    return report.clear();
  };

  // The lists are empty until a response has come. The transaction report has no categories in its
  // response, and their fields are hidden for it.
  const { zones = [], categories = [], subCategories = [] } = choices;
  return (
    <Screen
      title={t('filter_data')}
      footer={
        <div className="grid grid-cols-2 gap-3">
          <Button look="soft" onClick={clear}>
            {t('clear_filter')}
          </Button>
          <Button onClick={apply}>{t('filter')}</Button>
        </div>
      }
    >
      <div ref={form} className="flex flex-col gap-4">
        {(zones.length > 1 || zone) && (
          <ChoiceField
            label={t('select_zone')}
            options={zones}
            chosen={zone}
            onChoose={(chosen) => change({ zone: chosen })}
          />
        )}
        {kind !== 'transaction' && (
          <>
            <ChoiceField
              label={t('service_category')}
              options={categories}
              chosen={category}
              onChoose={(chosen) => change({ category: chosen })}
            />
            <ChoiceField
              label={t('sub_category')}
              options={subCategories}
              parents={categories}
              chosen={subCategory}
              onChoose={(chosen) => change({ subCategory: chosen })}
            />
          </>
        )}
        <SelectField
          label={t('select_date')}
          value={dateRange}
          options={dateRanges.map((value) => ({ value, label: t(value) }))}
          onChange={(chosen) => change({ dateRange: chosen })}
        />
        {isCustom && (
          <div className="grid grid-cols-2 items-start gap-3">
            <DateField
              label={t('from_date')}
              value={from}
              to={to}
              onChange={(day) => change({ from: day })}
              error={checked && needsDays && !from ? t('enter_from_date') : undefined}
            />
            <DateField
              label={t('to_date')}
              value={to}
              from={from}
              onChange={(day) => change({ to: day })}
              error={checked && needsDays && !to ? t('enter_to_date') : undefined}
            />
          </div>
        )}
      </div>
    </Screen>
  );
});

interface ChoiceFieldProps {
  label: string;
  options: readonly ReportOption[];
  /** Categories of the options. Each option shows its category, because some options have the same name. */
  parents?: readonly ReportOption[];
  /**
   * Compared with the options by `id`, since each response brings new objects.
   */
  chosen: ReportOption | undefined;
  /**
   * Gets `undefined` when the picked id matches no option, which removes the choice from the
   * filter.
   */
  onChoose: (option: ReportOption | undefined) => void;
}

/**
 * Select field that translates between option objects and the ids that `SelectField` works with.
 * If option 7 is chosen and the response lists 3 and 5, the field offers 7, 3 and 5, so the choice
 * stays visible and can be changed.
 */
function ChoiceField({ label, options, parents = [], chosen, onChoose }: ChoiceFieldProps) {
  // Keep the current choice in the list, even if the latest response doesn't contain it.
  const all = chosen && !options.some(({ id }) => id === chosen.id) ? [chosen, ...options] : options;
  return (
    <SelectField
      label={label}
      placeholder={t('all')}
      disabled={all.length === 0}
      value={chosen?.id}
      options={all.map(({ id = '', name = '', parentId }) => ({
        value: id,
        label: name,
        note: parents.find((parent) => parent.id === parentId)?.name,
      }))}
      onChange={(id) => onChoose(all.find((option) => option.id === id))}
    />
  );
}
