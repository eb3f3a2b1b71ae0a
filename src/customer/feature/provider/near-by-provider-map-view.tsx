/*
 * Keeps a provider map, a list of cards and a place search in step. The id in `selected` links
 * markers and cards: a marker only sets it, while a card also moves the map, and an effect then
 * scrolls to the matching card. Search, the locate button, the zoom buttons and the automatic fit
 * all act on one `MapCamera`. `More` stands at the end of the cards and asks the list for its next
 * page.
 */
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useRef, useState } from 'react';

import { LocationController, positionOf } from '#/customer/feature/location/location-controller';
import type { Position } from '#/platform/position';
import { savedAddress } from '#/shared/address/saved-address';
import { LocateButton, ZoomButtons } from '#/shared/map/map-buttons';
import { MapCamera } from '#/shared/map/map-camera';
import { MapHelper } from '#/shared/map/map-helper';
import { PlacePin } from '#/shared/map/map-pin';
import { type MapMarker, MapView } from '#/shared/map/map-view';
import { askForPosition } from '#/shared/place/ask-for-position';
import { PlaceField } from '#/shared/place/place-field';
import type { Suggestion } from '#/shared/place/place-models';
import type { ProviderData } from '#/shared/provider/provider-model';
import { Button } from '#/ui/button';
import { scrolling } from '#/ui/motion';
import { find } from '#/ui/registry';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import type { NearbyProviderController } from './nearby-provider-controller';
import { NearbyProviderMapItemView } from './nearby-provider-map-item-view';
import { ProviderMarker } from './provider-marker';

/**
 * `nearby` is used only for its paged list, which tells whether more can be loaded. The markers
 * and cards come from `providers`, in the order given.
 */
interface MapProps {
  nearby: NearbyProviderController;
  providers: readonly ProviderData[];
}

/**
 * Both coordinates must be known. They are compared with `undefined` because 0 is a valid latitude
 * and longitude.
 */
const placeOf = ({ coordinates }: ProviderData): Position | undefined => {
  const { latitude, longitude } = coordinates ?? {};
  return latitude === undefined || longitude === undefined ? undefined : { latitude, longitude };
};

/**
 * Map of providers, with their cards beside or below it. Selecting a marker also selects its card, and the
 * other way round.
 */
export const NearByProviderMapView = observer(function NearByProviderMapView({
  nearby,
  providers,
}: MapProps) {
  const locations = find(LocationController);
  const saved = savedAddress.read() ?? {};
  const home = positionOf(saved);
  // The camera is created once, so later changes of the address or the providers don't replace it.
  // It starts at the saved address, else at the first provider, else at a fixed point; `?? {}`
  // covers an empty list.
  const [camera] = useState(
    () => new MapCamera(home ?? placeOf(providers[0] ?? {}) ?? { latitude: 23, longitude: 90 }),
  );
  const [selected, setSelected] = useState<string>();
  const [pickedPlace, setPickedPlace] = useState('');
  const [isAsking, run] = useRun();
  const cards = useRef<HTMLUListElement>(null);

  // When more providers have loaded, the map zooms out to show all, unless one is selected.
  const shown = providers.map(({ id }) => id).join(' ');
  // The effect depends on the joined ids, such as "a b" for two providers, so a new array with the
  // same providers doesn't move the map away from where the user has dragged it.
  useEffect(() => {
    if (providers.some(({ id }) => id === selected)) return;
    // The customer's own address is included so that its pin is in view too. Places without
    // coordinates are dropped first.
    const places = [home, ...providers.map(placeOf)].filter((place) => place !== undefined);
    camera.fit(MapHelper.boundsFromLatLngList(places));
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [camera, shown]);

  useEffect(() => {
    // The card is found by position: the third provider's card is `children[2]`. This holds only
    // while each provider has exactly one `li` in the same order and `More` comes after them. If
    // the provider isn't in the list, the index is -1, no card is found and nothing scrolls.
    const card = selected && cards.current?.children[providers.findIndex(({ id }) => id === selected)];
    if (card) card.scrollIntoView({ behavior: scrolling(), block: 'nearest', inline: 'center' });
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [selected]);
  // `useCallback` keeps hundreds of cards and markers from re-rendering.
  const choose = useCallback(
    (provider: ProviderData) => {
      setSelected(provider.id);
      const place = placeOf(provider);
      // A provider without coordinates can still be selected by its card; the map then stays where
      // it is.
      if (place) camera.moveTo(place);
    },
    [camera],
  );
  const looksAt = providers.find(({ id }) => id === selected);
  const showPlace = async (suggestion: Suggestion) => {
    const place = await locations.places.getPlaceDetails(suggestion);
    // Without details, neither the text nor the map changes, so the field doesn't name a place
    // that the map hasn't moved to.
    if (!place) return;
    setPickedPlace(suggestion.text ?? '');
    camera.moveTo(place);
  };
  // Runs through `run`, whose `isAsking` shows the button as busy meanwhile. Without a position
  // the map stays put.
  const locate = async () => {
    const position = await askForPosition();
    if (position) camera.moveTo(position);
  };

  // Returning an empty array leaves out a provider without coordinates: three providers, one of
  // them without, give two markers but still three cards.
  const markers: MapMarker[] = providers.flatMap((provider) => {
    const position = placeOf(provider);
    const { id = '' } = provider;
    if (!position) return [];
    const view = <ProviderMarker provider={provider} selected={id === selected} onSelect={setSelected} />;
    return [{ key: id, position, view }];
  });
  // The key must differ from all provider ids, since it shares one list with them.
  if (home) markers.push({ key: 'saved_address', position: home, view: <PlacePin /> });

  return (
    <div className="desktop:flex-row desktop:h-[600px] desktop:flex-none max-desktop:-mx-4 max-desktop:-mb-4 flex min-h-[460px] flex-1 flex-col gap-4">
      <MapView
        camera={camera}
        label={t('nearby_provider')}
        markers={markers}
        className="desktop:order-2 desktop:rounded-2xl min-h-0 flex-1 overflow-hidden"
      >
        <div className="absolute inset-x-3 top-3 z-10 mx-auto max-w-xl">
          <PlaceField
            places={locations.places}
            text={pickedPlace || (looksAt ? looksAt.companyAddress : saved.address)}
            onChoose={(suggestion) => void showPlace(suggestion)}
          />
        </div>
        <div className="absolute end-3 bottom-3 flex flex-col gap-2">
          <ZoomButtons camera={camera} />
          <LocateButton busy={isAsking} onClick={() => run(locate)} />
        </div>
      </MapView>
      <ul
        ref={cards}
        className={
          layout.isDesktop
            ? 'flex w-96 shrink-0 flex-col gap-3 overflow-y-auto p-1'
            : 'no-scrollbar flex shrink-0 snap-x snap-mandatory gap-3 overflow-x-auto px-4 pb-4'
        }
      >
        {providers.map((provider) => (
          <li
            key={provider.id}
            className="desktop:w-full w-[86vw] max-w-90 shrink-0 snap-center [contain-intrinsic-size:360px_150px] [content-visibility:auto]"
          >
            <NearbyProviderMapItemView
              provider={provider}
              selected={provider.id === selected}
              onSelect={choose}
            />
          </li>
        ))}
        {nearby.providerList.hasMore && <More list={nearby.providerList} />}
      </ul>
    </div>
  );
});

/** End of the cards, which loads the next page when the user scrolls to it. */
const More = observer(function More({ list }: { list: NearbyProviderController['providerList'] }) {
  const element = useRef<HTMLLIElement>(null);
  const { loading, failed } = list;
  useEffect(() => {
    const end = element.current;
    // Nothing is observed while a page is loading, so the same end can't request it twice. After a
    // failure the button has to be used, because an automatic retry would repeat for as long as
    // the end is visible.
    if (!end || loading || failed) return undefined;
    // Several changes can arrive at once, and only the last entry tells whether the end is visible
    // now.
    const observer = new IntersectionObserver(
      (entries) => entries.at(-1)?.isIntersecting && void list.more(),
    );
    // A new observer reports the current state right away. If the end is still visible after a
    // short page has loaded, the next page is therefore requested without any scrolling.
    observer.observe(end);
    return () => observer.disconnect();
  }, [list, loading, failed]);
  return (
    <li ref={element} className="grid min-h-20 min-w-24 shrink-0 place-items-center">
      {failed ? (
        <Button look="outlined" small onClick={() => list.retry()}>
          {word('try_again')}
        </Button>
      ) : (
        <Spinner />
      )}
    </li>
  );
});
