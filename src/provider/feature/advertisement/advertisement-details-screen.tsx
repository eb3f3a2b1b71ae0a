/*
 * Loads one advertisement by id and shows its facts, staff note, texts and media. A `Load` object
 * kept by the screen carries the result: `Loaded` renders the content from it, and the footer
 * reads the same value to decide on its buttons. Editing and canceling both end in `leave` once
 * they succeed, so the provider returns to the list instead of looking at outdated details.
 * `Details` picks the video or the two pictures by type.
 */
import { Pencil, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { Film } from '#/shared/advertisement/film';
import { Load } from '#/shared/api/load';
import { Loaded } from '#/shared/api/loaded';
import { useFresh } from '#/shared/news/use-fresh';
import { useBackToHome } from '#/shared/push/way-home';
import { readInstant } from '#/shared/time/read';
import { showDayAndTime } from '#/shared/time/show';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { Fact } from '#/ui/lists/fact';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { EmptyView } from '#/ui/status/empty-view';
import { digits, t, translate } from '#/ui/texts';

import { cancelAdvertisement } from './advertisement-actions';
import type { AdvertisementData } from './advertisement-data';
import { AdvertisementStatus, runOf } from './advertisement-item';
import { PvAdvertisementController } from './pv-advertisement-controller';

interface Props {
  advertisementId: string;
  fromNotification?: string;
}

export default observer(function AdvertisementDetailsScreen({
  advertisementId: id,
  fromNotification,
}: Props) {
  useBackToHome(fromNotification);
  const layer = useLayer();
  // The initializer function creates one `Load` for the lifetime of the screen. A `Load` made
  // directly in the body would be new on each render and lose its result. The setter isn't needed,
  // because changes arrive through the observer.
  const [advertisement] = useState(() => new Load<AdvertisementData | null>());
  // Null is a valid result, meaning that there is no such advertisement; it leads to the empty
  // view, not to an error.
  const load = () => advertisement.from(() => find(PvAdvertisementController).getAdvertisementDetails(id));
  // The same `load` serves this hook, with its advertisement news, and the refresh of the screen.
  useFresh(load, ['advertisement']);

  // Shared by edit, cancel and the button of the empty view. The list of advertisements is given
  // as the target.
  const leave = () => navigator.leave(layer, pages.advertisements({}));
  // Waits for the result of the form page. If the provider goes back without sending, the result
  // isn't truthy and this screen stays open.
  const edit = async () => {
    const isSent = await navigator.to(pages.createAdvertisement({ id })).result;
    if (isSent) leave();
  };
  // Declining the dialog leaves the screen as it was; only a confirmed and successful cancellation
  // leaves it.
  const cancel = async () => {
    if (await cancelAdvertisement(id)) leave();
  };
  // Undefined before loading and null when nothing was found; both hide the footer, so edit and
  // cancel need a loaded advertisement. Cancel also requires the status "pending", the same rule
  // as in the action menu.
  const { value } = advertisement;
  return (
    <Screen
      cards
      width={720}
      title={t('ad_details')}
      onRefresh={load}
      footer={
        value && (
          <div className="flex gap-2.5 *:flex-1">
            {value.status === 'pending' && (
              <Button look="soft" icon={<X size={18} />} onClick={cancel}>
                {t('cancel_ads')}
              </Button>
            )}
            <Button icon={<Pencil size={18} />} onClick={edit}>
              {t('edit_ads')}
            </Button>
          </div>
        )
      }
    >
      <Loaded load={advertisement}>
        {(shown) =>
          shown ? (
            <Details advertisement={shown} />
          ) : (
            <EmptyView picture={Images.emptyAdvertisementIcon} title={t('information_not_found')}>
              <Button onClick={leave}>{t('go_back')}</Button>
            </EmptyView>
          )
        }
      </Loaded>
    </Screen>
  );
});

const Details = observer(function Details({ advertisement }: { advertisement: AdvertisementData }) {
  // `isPaid` counts as paid only when it is exactly 1; 0 or a missing value shows "unpaid" in the
  // danger colour. The note's heading depends on the status: "paused" gets the pause heading, and
  // any other status, such as "denied", gets the cancellation heading.
  const { readableId = '', createdAt, type = '', isPaid, status, additionalNote } = advertisement;
  const { title, description, promotionalVideoFullPath } = advertisement;
  return (
    <div className="flex flex-col gap-3">
      <section className="card p-4">
        <div className="flex flex-wrap items-center justify-between gap-x-3 gap-y-1">
          <h2 className="text-large font-bold wrap-anywhere">
            {t('ad')} #{digits(readableId)}
          </h2>
          <AdvertisementStatus advertisement={advertisement} />
        </div>
        <dl className="border-line mt-3 flex flex-col gap-2 border-t pt-3">
          <Fact name={t('ad_created')}>
            <span lang="en">{showDayAndTime(readInstant(createdAt))}</span>
          </Fact>
          <Fact name={t('duration')}>
            <span lang="en">{runOf(advertisement)}</span>
          </Fact>
          <Fact name={t('ads_type')}>{translate(type)}</Fact>
          <Fact name={t('payment_status')}>
            <span className={isPaid === 1 ? '' : 'text-danger'}>{t(isPaid === 1 ? 'paid' : 'unpaid')}</span>
          </Fact>
        </dl>
      </section>
      {additionalNote && (
        <section className="border-danger/50 bg-danger/10 rounded-xl border p-4">
          <h2 className="text-danger font-bold">
            {t(status === 'paused' ? 'paused_note' : 'ads_cancellation_note')}
          </h2>
          <p className="mt-1 wrap-anywhere whitespace-pre-line">{additionalNote}</p>
        </section>
      )}
      <section className="card p-4">
        <h2 className="text-large font-bold wrap-anywhere">{title}</h2>
        <p className="text-hint mt-1 wrap-anywhere whitespace-pre-line">{description}</p>
        <div className="mt-4">
          {type === 'video_promotion' ? (
            <Film address={promotionalVideoFullPath} />
          ) : (
            <Pictures advertisement={advertisement} />
          )}
        </div>
      </section>
    </div>
  );
});

/**
 * Used for every type other than "video_promotion", including a missing one.
 */
const Pictures = observer(function Pictures({ advertisement }: { advertisement: AdvertisementData }) {
  const { type = '', providerProfileImageFullPath: logo, providerCoverImageFullPath: cover } = advertisement;
  // Without an image the button does nothing, so the zoom page isn't opened with an empty picture.
  const show = (image: string | undefined) =>
    image && navigator.to(pages.zoomImage({ title: translate(type), image }));
  // The logo keeps a fixed width and the cover takes the rest of the row. Labels also serve as
  // React keys, so they must differ from each other.
  const shown = [
    { label: t('logo/profile'), image: logo, shape: 'w-32' },
    { label: t('cover'), image: cover, shape: 'flex-1' },
  ];
  return (
    <div className="flex gap-3">
      {shown.map(({ label, image, shape }) => (
        <figure key={label} className={`flex min-w-0 flex-col ${shape}`}>
          <figcaption className="mb-1.5 font-medium">{label}</figcaption>
          <button type="button" aria-label={label} onClick={() => show(image)} className="rounded-[10px]">
            <Picture src={image} alt="" className="h-32 w-full rounded-[10px]" />
          </button>
        </figure>
      ))}
    </div>
  );
});
