import { LocateFixed, MapPin } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type CSSProperties, type ReactNode, useEffect, useState } from 'react';

import { AddressListShimmer } from '#/customer/feature/address/address-list';
import { AddressWidget } from '#/customer/feature/address/address-widget';
import { PlaceRow } from '#/customer/feature/address/place-row';
import { PlaceSearch } from '#/shared/place/place-search';
import { SearchNote } from '#/shared/place/search-note';
import { morvaneSession } from '#/shared/session/session';
import { Chip } from '#/ui/chip';
import { SearchField } from '#/ui/fields/search-field';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { LocationController } from './location-controller';
import { popularPlaces } from './popular-places';

/** Sheet with all ways to choose another place. It stays open until the place has changed. */
export default observer(function LocationSheetView() {
  const locations = find(LocationController);
  const [search] = useState(() => new PlaceSearch(locations.places));
  return (
    // The minimum height keeps the search field in place while the content below changes.
    <div className="flex min-h-[calc(100dvh-122px)] flex-col gap-5 px-5 py-4">
      <div className="tinted rounded-xl" style={{ '--tint': 'var(--accent)' } as CSSProperties}>
        <PlaceRow
          icon={<LocateFixed size={20} aria-hidden />}
          title={t('use_current_location')}
          onSelect={() => void locations.useCurrentLocation()}
        />
      </div>
      <SearchField
        value={search.text}
        onChange={(typed) => search.type(typed)}
        placeholder={t('mv_loc_search_hint')}
      />
      {search.text.trim().length > 1 && <Found search={search} />}
      {/* Hide these places until the search results arrive, or they would move down just as the customer
          taps. */}
      <div hidden={search.isSearching && !search.suggestions} className="flex flex-col gap-5">
        <KnownPlaces />
      </div>
    </div>
  );
});

const list = 'flex flex-col gap-2';
/** How long to hide the popular areas until the address book above them has loaded, in ms. */
const addressBookTimeout = 2000;

/** Places to choose without a search: the address book and popular areas. */
const KnownPlaces = observer(function KnownPlaces() {
  const locations = find(LocationController);
  const { isLoggedIn } = morvaneSession;
  useEffect(() => {
    if (isLoggedIn) void locations.getAddressList();
  }, [locations, isLoggedIn]);
  const [isPatient, setPatient] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setPatient(false), addressBookTimeout);
    return () => clearTimeout(timer);
  }, []);
  const { value, failed } = locations.addressList;
  // Wait for the address book: if it came later, it would push the popular areas down just as the customer
  // taps.
  if (isLoggedIn && !value && !failed && isPatient) return <AddressListShimmer className={list} />;
  const addresses = isLoggedIn ? (value ?? []) : [];
  return (
    <>
      {addresses.length > 0 && (
        <Section title={t('mv_loc_saved')}>
          <div className={list}>
            {addresses.map((address) => (
              <AddressWidget
                key={address.id}
                address={address}
                onSelect={() => void locations.saveAddressAndNavigate(address)}
              />
            ))}
          </div>
        </Section>
      )}
      <Section title={t('mv_loc_popular')}>
        <div className="flex flex-wrap gap-2">
          {popularPlaces.map(({ area, address }) => (
            <Chip key={area} onClick={() => void locations.saveAddressAndNavigate(address)}>
              {t(`mv_area_${area}`)}
            </Chip>
          ))}
        </div>
      </Section>
    </>
  );
});

const Found = observer(function Found({ search }: { search: PlaceSearch }) {
  const locations = find(LocationController);
  return (
    <Section title={t('mv_loc_found')}>
      <SearchNote search={search} />
      {search.suggestions?.map((suggestion) => {
        const [name = '', ...rest] = suggestion.text.split(', ');
        return (
          <PlaceRow
            key={suggestion.placeId}
            icon={<MapPin size={20} aria-hidden />}
            title={name}
            text={rest.join(', ')}
            onSelect={() => void locations.useSuggestion(suggestion)}
          />
        );
      })}
    </Section>
  );
});

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h3 className="mb-2 font-bold">{title}</h3>
      {children}
    </section>
  );
}
