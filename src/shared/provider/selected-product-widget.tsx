/*
 * Draws a bordered row with a provider's logo, name and average rating, which counts as 0 if it is
 * missing.
 */
import { UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Picture } from '#/ui/pictures/picture';
import { RatingFigure } from '#/ui/rating';

import type { ProviderData } from './provider-model';

/** Shows the provider that the customer has chosen, not a product, despite the name. */
export const SelectedProductWidget = observer(function SelectedProductWidget({
  provider: { companyName, logoFullPath, avgRating = 0 },
}: {
  provider: ProviderData;
}) {
  // The picture's `alt` is empty because the company's name stands beside it. A screen reader
  // would otherwise announce the provider twice.
  return (
    <div className="border-line flex items-center gap-3 rounded-xl border p-2">
      <Picture
        src={logoFullPath}
        alt=""
        className="size-10 rounded-lg"
        placeholder={<UserRound size={20} />}
      />
      <p className="line-clamp-2 min-w-0 flex-1 leading-[1.4] font-medium">{companyName}</p>
      <RatingFigure value={avgRating} className="text-small pe-1" />
    </div>
  );
});
