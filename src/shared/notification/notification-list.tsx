/*
 * Shows loaded notifications under day headings and opens a tapped one in full. `NotificationList`
 * works out which item starts each day, then gives `MoreList` the list and a function that draws a
 * row, with a heading where one is due. `NotificationRow` shows a shortened text and hands the
 * whole of it to the image dialog. Nothing here sorts: the order is that of the loaded items.
 */
import { Bell } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { PagedList } from '#/shared/api/paged-list';
import { openImageDialog } from '#/shared/images/image-dialog';
import { NoDataScreen } from '#/shared/images/no-data';
import { type Of, record, text } from '#/shared/records/record';
import { readInstant } from '#/shared/time/read';
import { showDay, showTime } from '#/shared/time/show';
import { MoreList } from '#/ui/lists/more-list';
import { Picture } from '#/ui/pictures/picture';
import { Skeleton, Skeletons, TextSkeleton } from '#/ui/status/skeleton';

/** A notification that Morvane's staff have sent to many users. */
export const NotificationData = record({
  id: text,
  title: text,
  description: text,
  coverImageFullPath: text,
  createdAt: text,
});
export type NotificationData = Of<typeof NotificationData>;

/**
 * The displayed day doubles as the grouping key, so two notifications share a heading when
 * `showDay` returns the same text for both.
 */
const dayOf = ({ createdAt }: NotificationData) => showDay(readInstant(createdAt));

/** Notifications grouped by day, with the newest first. */
export const NotificationList = observer(function NotificationList({
  list,
}: {
  list: PagedList<NotificationData>;
}) {
  // `items` can be undefined, which counts as empty here. A Map keeps the last value set for a
  // key, so the items are reversed to let the topmost of each day win: for A and B of today and C
  // of yesterday, B is set for today and then replaced by A, so A and C get headings.
  const { items = [] } = list;
  /** The first notification of each day, which gets the day as a heading. */
  const first = new Map(items.toReversed().map((item) => [dayOf(item), item]));
  return (
    <MoreList
      list={list}
      gap={8}
      keyOf={({ id = '' }) => id}
      row={(item) => (
        <>
          {first.get(dayOf(item)) === item && (
            <h2 lang="en" className="pt-3 pb-2 font-bold">
              {dayOf(item)}
            </h2>
          )}
          <NotificationRow notification={item} />
        </>
      )}
      placeholder={
        <Skeletons count={8} className="flex flex-col gap-2">
          <div className="card flex gap-3 p-4">
            <Skeleton className="size-11 rounded-full" />
            <div className="flex-1">
              <TextSkeleton className="w-1/2" />
              <TextSkeleton className="w-4/5" />
            </div>
          </div>
        </Skeletons>
      }
      empty={<NoDataScreen type="notification" />}
    />
  );
});

const NotificationRow = observer(function NotificationRow({
  notification: { title = '', description = '', coverImageFullPath, createdAt },
}: {
  notification: NotificationData;
}) {
  // The row cuts the description to two lines, so this dialog is where a longer one can be read
  // whole.
  const open = () =>
    openImageDialog({
      image: coverImageFullPath,
      title: title.trim(),
      text: description.trim(),
      placeholder: <Bell size={48} strokeWidth={1.5} className="text-accent" />,
    });
  return (
    <button
      type="button"
      onClick={() => void open()}
      className="card hover:bg-hover flex w-full items-start gap-3 p-4 text-start"
    >
      <Picture
        src={coverImageFullPath}
        alt=""
        placeholder={<Bell size={20} className="text-accent" />}
        className="size-11 rounded-full"
      />
      <span className="large-letters:flex-col flex min-w-0 flex-1 items-start gap-x-3">
        <span className="min-w-0 flex-1">
          <span className="block font-medium">{title.trim()}</span>
          <span className="text-hint line-clamp-2">{description.trim()}</span>
        </span>
        <time lang="en" dateTime={createdAt} className="text-small text-hint shrink-0">
          {showTime(readInstant(createdAt))}
        </time>
      </span>
    </button>
  );
});
