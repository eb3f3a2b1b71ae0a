/*
 * Offers the ratings 5 to 1 as a single choice, whose value the caller keeps.
 */
import { observer } from 'mobx-react-lite';

import { Choice } from '#/ui/fields/choice';
import { t } from '#/ui/texts';

interface RatingChoiceProps {
  value: number | undefined;
  onChange: (rating: number) => void;
}

/** Choice of the lowest rating to show. */
export const RatingChoice = observer(function RatingChoice({ value, onChange }: RatingChoiceProps) {
  // Nothing ranks above 5, so its label says "only"; 4 is labelled as "at least 4".
  return (
    <Choice
      label={t('ratings')}
      value={value}
      onChange={onChange}
      options={[5, 4, 3, 2, 1].map((rating) => ({
        value: rating,
        label: rating === 5 ? t('only_rated_5') : t('rated_at_least', { rating }),
      }))}
    />
  );
});
