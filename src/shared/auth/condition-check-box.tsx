/*
 * Puts a button that opens the terms page into the translated sentence beside a checkbox. The
 * parent holds the checked state and the error, which are passed straight on.
 */
import { observer } from 'mobx-react-lite';

import { side } from '#/shared/side/side';
import { CheckBox } from '#/ui/fields/check-box';
import { navigator } from '#/ui/navigator';
import { richText } from '#/ui/rich-text';
import { t } from '#/ui/texts';

interface ConditionProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  error?: string | undefined;
}

/** Checkbox to accept the terms and conditions, with a link to them. */
export const ConditionCheckBox = observer(function ConditionCheckBox(props: ConditionProps) {
  // Without `type="button"`, a tap on the link would submit a form around it.
  const terms = (
    <button
      type="button"
      className="link min-h-11"
      onClick={() => navigator.to(side().pages.termsAndConditions({}))}
    >
      {t('terms_and_conditions').toLowerCase()}
    </button>
  );
  return <CheckBox {...props}>{richText(t('i_agree_with_the'), { terms })}</CheckBox>;
});
