import { ChevronDown } from 'lucide-react';

import { navigator } from '#/ui/navigator';

import { FieldButton, type FieldFrame } from './field-button';
import type { Option } from './option';
import { OptionList } from './option-list';

interface SelectFieldProps<Value extends string | number> extends FieldFrame {
  value: Value | undefined;
  onChange: (value: Value) => void;
  options: readonly Option<Value>[];
}

export function SelectField<Value extends string | number>({
  value,
  onChange,
  options,
  ...frame
}: SelectFieldProps<Value>) {
  const chosen = options.find((option) => option.value === value);
  const choose = async () => {
    const picked = await pickOption(options, { title: frame.label, value });
    if (picked) onChange(picked.value);
  };
  return (
    <FieldButton
      {...frame}
      value={chosen?.label}
      before={chosen?.icon}
      icon={<ChevronDown size={20} />}
      onClick={() => void choose()}
    />
  );
}

/**
 * Lets the user choose from a list in a sheet; resolves to `undefined` if the sheet is closed without a
 * choice. Long lists have a search.
 */
export function pickOption<Value extends string | number>(
  options: readonly Option<Value>[],
  { title, value }: { title: string; value?: Value | undefined },
) {
  return navigator.sheet<Option<Value>>(<OptionList options={options} value={value} />, { title }).result;
}
