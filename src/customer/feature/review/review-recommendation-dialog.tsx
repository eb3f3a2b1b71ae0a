/*
 * Opens a sheet that asks the customer to review a finished booking, with one button to skip and
 * one to go on. The booking id is only passed through to the review page's route; no review is
 * read or sent here.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

export const openReviewRecommendation = (bookingId: string) =>
  navigator.sheet(<ReviewRecommendationDialog bookingId={bookingId} />, {
    title: t('how_was_your_last_service'),
    picture: Images.emptyReview,
    width: 600,
  });

const ReviewRecommendationDialog = observer(function ReviewRecommendationDialog({
  bookingId,
}: {
  bookingId: string;
}) {
  const layer = useLayer();
  // Closes the sheet before it navigates, so that the question isn't left open over the review
  // page. Skipping only closes the sheet.
  const review = () => {
    layer.close();
    navigator.to(pages.rateReview({ id: bookingId }));
  };
  return (
    <div className="px-5 pt-1 pb-6">
      <p className="text-hint text-center">{t('leave_a_review')}</p>
      <div className="mx-auto mt-6 flex max-w-sm gap-3 *:flex-1">
        <Button look="soft" onClick={() => layer.close()}>
          {t('skip')}
        </Button>
        <Button onClick={review}>{t('give_review')}</Button>
      </div>
    </div>
  );
});
