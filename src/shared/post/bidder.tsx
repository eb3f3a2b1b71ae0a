/*
 * Draws the parts of a provider's offer: the note, and the provider with the offered price. Both
 * are observers, so they are drawn again when observable data that they read changes.
 */
import { observer } from 'mobx-react-lite';

import { SharedImages } from '#/shared/images/pictures';
import { PriceConverter } from '#/shared/money/price-converter';
import { MvRatingInline } from '#/shared/provider/rating-inline';
import { VerifiedMark } from '#/shared/provider/verified-mark';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

import type { ProviderOfferData } from './provider-offer-model';

/** The provider's note about an offer, such as its conditions. */
export const OfferNote = observer(function OfferNote({ note }: { note: string | undefined }) {
  // A missing or empty note leaves no empty box. Line breaks in the note are kept, and long words
  // are broken rather than overflowing.
  return note ? <p className="bg-soft rounded-lg p-3 wrap-anywhere whitespace-pre-line">{note}</p> : null;
});

/** The provider who makes an offer, with the offered price. */
export const Bidder = observer(function Bidder({
  bid: { id, provider = {}, offeredPrice },
}: {
  bid: ProviderOfferData;
}) {
  // An offer without a provider is drawn too, since `provider` is then an empty object: the name
  // and the mark are left out, but the price remains. The picture has an empty `alt` because the
  // name stands beside it. The name's id contains that of the offer, so drawing the same offer
  // twice on a page would duplicate it.
  return (
    <span className="flex items-center gap-4">
      <Picture
        src={provider.logoFullPath}
        alt=""
        placeholder={SharedImages.userPlaceHolder}
        className="size-16 rounded-xl"
      />
      <span className="min-w-0 flex-1">
        <span id={`bidder-${id}`} className="block font-medium wrap-anywhere">
          {provider.companyName}
          {provider.verifiedBadge && <VerifiedMark className="ms-1 inline align-[-2px]" />}
        </span>
        <MvRatingInline {...provider} />
        <span className="mt-1 flex flex-wrap items-baseline gap-x-2">
          <span className="text-hint text-small">{t('price_offered')}</span>
          <b className="text-large text-brand">{PriceConverter.exactly(offeredPrice)}</b>
        </span>
      </span>
    </span>
  );
});
