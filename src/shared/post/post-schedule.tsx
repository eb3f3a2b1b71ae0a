import { observer } from 'mobx-react-lite';

import { readWallClock } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { t } from '#/ui/texts';

import type { PostDetailsContent } from './post-model';

/** The time at which the customer wants the work, not when the post was written. */
export const PostSchedule = observer(function PostSchedule({
  post,
}: {
  post: Pick<PostDetailsContent, 'bookingSchedule'>;
}) {
  return (
    <p className="text-hint">
      {t('service_schedule')}: <span lang="en">{showDayAndTime(readWallClock(post.bookingSchedule))}</span>
    </p>
  );
});
