/*
 * Shows the customer's job posts in one tab and the form for a new one in the other. The list and
 * the form's draft both live in the page component above the tabs, so switching between tabs loses
 * neither. The id of the service is stored separately and is part of the draft's key: it has to be
 * known before the draft can be found again. The posts come in pages from `CreatePostController`
 * and are grouped by day just before they are shown.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';

import { LocationController } from '#/customer/feature/location/location-controller';
import { pages } from '#/customer/pages';
import { unfinished } from '#/platform/unfinished';
import { PagedList } from '#/shared/api/paged-list';
import { BookingStatusButtonWidget } from '#/shared/booking/booking-status';
import { useDraft } from '#/shared/form/use-draft';
import { NoDataScreen } from '#/shared/images/no-data';
import { useFresh } from '#/shared/news/use-fresh';
import { namesOf, type PostDetailsContent } from '#/shared/post/post-model';
import { useBackToHome } from '#/shared/push/way-home';
import type { Service } from '#/shared/service/service-model';
import { readInstant } from '#/shared/time/read';
import { showDay } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { Chip } from '#/ui/chip';
import { useLayer } from '#/ui/layer';
import { MoreList } from '#/ui/lists/more-list';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton, Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';
import { digits, t } from '#/ui/texts';

import { CreatePostController } from './create-post-controller';
import { CreatePostScreen } from './create-post-screen';
import { PostForm } from './post-form';

/**
 * The values serve as tab ids and also as text keys for the labels and the screen title, so a new
 * tab needs a text of the same name.
 */
const tabs = ['my_posts', 'create_post'] as const;
type PostTab = (typeof tabs)[number];

/** Returns the page with the customer's job posts and the form for a new one; `first` is the tab to open. */
export const postScreen = (first: PostTab) => async () => ({
  // The result has the shape of a loaded module with a default export. `first` is fixed when the
  // route is set up, while the other values arrive with each visit.
  default: (values: PostPage) => <MyPostScreen {...values} first={first} />,
});

interface PostPage {
  fromNotification?: string;
  /**
   * Id of the service that the new job post is about. After a reload, `service` is missing and comes from the
   * stored form.
   */
  serviceId?: string;
  service?: Service;
}

/**
 * Storage key for the id of the service that an unfinished job post is about. The next form continues that
 * post, even if the phone has ended the app.
 */
const aboutKey = 'post_about';

const MyPostScreen = observer(function MyPostScreen({
  first,
  fromNotification,
  serviceId,
  service,
}: PostPage & { first: PostTab }) {
  useBackToHome(fromNotification);
  const [tab, setTab] = useState(first);
  // Created in the state initialiser so that the page keeps one list. A list made directly in the
  // body would be new and empty on each render.
  const [list] = useState(() => new PagedList<PostDetailsContent>());
  const load = () => find(CreatePostController).getMyPostList(list);
  // News about bookings matters here too, because the card of a booked post shows the number and
  // status of its booking.
  useFresh(load, ['post', 'booking']);
  // Id of the service that the job post is about. It is part of the form draft's key, so that a text about
  // one service doesn't appear for another.
  const [about] = useState(() => serviceId ?? unfinished.read(aboutKey) ?? '');
  const layer = useLayer();
  // With service id 7 the key is 'post 7'. A post about no service has a key without an id, and so
  // a draft of its own.
  const draft = useDraft(`post ${about}`, () => new PostForm(find(LocationController).chosenOn(layer)));
  // Storing the id on opening lets a later visit without `serviceId` pick up the same draft. The
  // cleanup also runs when a dependency changes, and the check of `layer.open` tells that apart
  // from a page that is closing.
  useEffect(() => {
    unfinished.keep(aboutKey, about);
    return () => {
      // Forget the service if the customer closes the page without describing the job. Before the form has
      // loaded, there may still be a stored description.
      if (!layer.open && draft.form.value && !draft.changes?.description) unfinished.forget(aboutKey);
    };
  }, [about, draft, layer]);
  // Undefined until the draft has loaded. The two effects below depend on it and so do their work
  // once it is there.
  const form = draft.form.value;
  // Until this call a restored address holds out against changes of the selected one; afterwards
  // the form follows the selection. React takes the returned value as the effect's cleanup, so the
  // method must return nothing or a function.
  useEffect(() => form?.takeRestoredAddress(), [form]);
  useEffect(() => {
    // Only fills a gap. A service that came back with the stored form, or that the customer has
    // picked, isn't overwritten by the one the page was opened with.
    if (form && service) form.service ??= service;
  }, [form, service]);
  const isForm = tab === 'create_post';
  return (
    <Screen title={t(tab)} cards onRefresh={isForm ? undefined : load}>
      <Tabs
        wide
        label={t('my_posts')}
        tabs={tabs.map((value) => ({ value, label: t(value) }))}
        value={tab}
        onChange={setTab}
        className="bg-card max-tablet:-mx-4 max-tablet:-mt-4 tablet:rounded-t-xl mb-4"
      />
      {isForm ? (
        <div className="mx-auto w-full max-w-[720px]">
          <CreatePostScreen draft={draft} />
        </div>
      ) : (
        <AllPostScreen list={list} onCreate={() => setTab('create_post')} />
      )}
    </Screen>
  );
});

/**
 * The day as the customer reads it. It is the heading of a group and also its key, so posts with
 * the same shown day end up together.
 */
const dayOf = ({ createdAt }: PostDetailsContent) => showDay(readInstant(createdAt));

/** Groups job posts by day, the newest first. */
function byDay(posts: readonly PostDetailsContent[]) {
  // A `Map` keeps the order in which keys were added, so going through sorted posts gives sorted
  // days.
  const days = new Map<string, PostDetailsContent[]>();
  // Sorts a copy and leaves the list's own array alone. The times are compared as text, so they
  // must share a format in which text order is time order. A post without a time counts as an
  // empty text and comes last.
  const newestFirst = posts.toSorted((one, other) =>
    (other.createdAt ?? '').localeCompare(one.createdAt ?? ''),
  );
  // Posts p1 and p2 of one day and p3 of the day before give two entries: the first day with p1
  // and p2, then the earlier day with p3.
  for (const post of newestFirst) days.set(dayOf(post), [...(days.get(dayOf(post)) ?? []), post]);
  return [...days];
}

/**
 * Shared by the cards and their placeholders, so that the layout keeps its columns when the posts
 * arrive.
 */
const columns = 'tablet:grid-cols-2 desktop:grid-cols-3 grid grid-cols-1 gap-3';

interface AllPostProps {
  list: PagedList<PostDetailsContent>;
  onCreate: () => void;
}

/**
 * Gives `MoreList` a list whose rows are days, while loading and paging stay with the list of
 * posts. The groups are built afresh from all loaded posts on each render, so no section has to be
 * patched when the posts change.
 */
const AllPostScreen = observer(function AllPostScreen({ list, onCreate }: AllPostProps) {
  const { hasMore, loading, failed, reason } = list;
  const days = {
    hasMore,
    loading,
    failed,
    reason,
    items: list.items && byDay(list.items),
    // Wrapped so that the method runs on the list itself and not on this plain object, which lacks
    // the list's other members.
    more: () => list.more(),
    retry: () => list.retry(),
  };
  return (
    <MoreList
      list={days}
      gap={16}
      keyOf={([day]) => day}
      row={([day, posts]) => (
        <section>
          <h2 className="pb-2 font-bold">
            {t('posted')} <span lang="en">{day}</span>
          </h2>
          <div className={columns}>
            {posts.map((post) => (
              <MyPostView key={post.id} post={post} />
            ))}
          </div>
        </section>
      )}
      placeholder={
        <Skeletons count={6} className={columns}>
          <Skeleton className="h-26 rounded-xl" />
        </Skeletons>
      }
      empty={
        <NoDataScreen type="bookings" text="no_post_found">
          <Button onClick={onCreate}>{t('create_post')}</Button>
        </NoDataScreen>
      }
    />
  );
});

const MyPostView = observer(function MyPostView({ post }: { post: PostDetailsContent }) {
  const { id = '', service, serviceDescription, isBooked, bidsCount = 0, booking } = post;
  // The second name stands in for the description if the post has none.
  const [name, kind] = namesOf(post);
  // A booked post leads to its booking and an open one to its offers. If a booked post comes
  // without a booking id, `opens` is undefined and the title is plain text instead of a link.
  const opens = isBooked
    ? booking?.id && pages.bookingDetails({ bookingId: booking.id })
    : pages.providerOffers({ postId: id });
  return (
    <article className="card card-link flex items-center gap-4 p-4">
      <Picture src={service?.thumbnailFullPath} alt="" className="size-18 rounded-lg" />
      <div className="min-w-0 flex-1">
        <h3 className="text-large truncate font-medium">
          {opens ? (
            <PageLink to={opens} className="card-cover">
              {name}
            </PageLink>
          ) : (
            name
          )}
        </h3>
        <p className="text-hint truncate">{serviceDescription ?? kind}</p>
        <div className="mt-1.5 flex flex-wrap items-center gap-2">
          {isBooked && booking && (
            <>
              <span>
                {t('booking')} #{digits(booking.readableId ?? '')}
              </span>
              <BookingStatusButtonWidget status={booking.bookingStatus} />
            </>
          )}
          {!isBooked && (
            <Chip tone={bidsCount > 0 ? 'success' : 'neutral'}>
              {bidsCount > 0
                ? t('provider_are_interested', { count: bidsCount })
                : t('no_provider_bid_for_post')}
            </Chip>
          )}
        </div>
      </div>
    </article>
  );
});
