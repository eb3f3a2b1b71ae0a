/*
 * Draws the head of the landing page: title, pictures and a form that turns the customer's input
 * into a place. A suggestion picked from the field and a position found by the device both end in
 * `chosen`, and nothing opens until the button hands that choice to `LocationController` together
 * with `route`. The map is the exception, because it leaves the page at once and carries on from
 * there. The title and pictures depend on loaded content, while the form keeps its own state and
 * doesn't wait for them.
 */
import { LocateFixed, Map } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';

import { pickOnMap } from '#/customer/feature/location/location-buttons';
import { LocationController } from '#/customer/feature/location/location-controller';
import { askForPosition } from '#/shared/place/ask-for-position';
import { PlaceSuggestField } from '#/shared/place/place-field';
import type { Place, Suggestion } from '#/shared/place/place-models';
import { PlaceSearch } from '#/shared/place/place-search';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { behindLoader } from '#/ui/panels/behind-loader';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { TextSkeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { WebLandingController } from './web-landing-controller';

interface SearchSectionProps {
  /**
   * Matters only for the map, and only without a `route`: `pickOnMap` then passes "/sign-up" as
   * the page instead of "/access-location".
   */
  fromSignUp: boolean;
  /** URL to open once the customer has chosen an address. */
  route?: string | undefined;
}

/** Top of the web site's first page, with the field to choose an address. */
export const WebLandingSearchSection = observer(function WebLandingSearchSection(props: SearchSectionProps) {
  const { webLandingContent, texts } = find(WebLandingController);
  const { topImage1, topImage2, topImage3, topImage4 } = webLandingContent.value ?? {};
  // True once loading has ended, well or badly. Until then a missing title shows the skeleton, so
  // the general title doesn't flash up just before the loaded one replaces it.
  const isHere = webLandingContent.value || webLandingContent.failed;
  return (
    <section className="bg-primary text-white">
      <div className="mx-auto flex max-w-[1200px] items-center gap-14 py-16">
        <div className="min-w-0 flex-1">
          <h1 className="text-[3rem] leading-[1.2] font-bold text-balance [--field:#fff3]">
            {texts.web_top_title ??
              (isHere ? t('find_services_near_you') : <TextSkeleton className="w-4/5" />)}
          </h1>
          <p className="text-extra-large mt-4 min-h-[1.5em] text-white/80">{texts.web_top_description}</p>
          <PlaceForm {...props} />
        </div>
        <div aria-hidden className="grid w-[500px] shrink-0 grid-cols-5 gap-3 *:h-44 *:rounded-3xl">
          <Picture src={topImage1} alt="" urgent className="col-span-3" />
          <Picture src={topImage2} alt="" urgent className="col-span-2" />
          <Picture src={topImage3} alt="" urgent className="col-span-2" />
          <Picture src={topImage4} alt="" urgent className="col-span-3" />
        </div>
      </div>
    </section>
  );
});

/** Form to choose an address. It works even before the texts around it have loaded. */
const PlaceForm = observer(function PlaceForm({ fromSignUp, route }: SearchSectionProps) {
  const locations = find(LocationController);
  // Created in the state's initializer so that the same search lives as long as the form. Created
  // in the body, each render would start a new one and lose what was typed.
  const [search] = useState(() => new PlaceSearch(locations.places));
  /** Suggestion or place that was chosen for the field; undefined once the customer types again. */
  const [chosen, setChosen] = useState<Suggestion | Place>();
  const [refusals, setRefusals] = useState(0);

  // Sets the text and the choice together, so that the field names the place that the button will
  // open.
  const choose = (place: Suggestion | Place, name = '') => {
    search.name(name);
    setChosen(place);
  };
  // Only fills the field. The customer sees the address that was found and still has to press the
  // button.
  const locate = async () => {
    const position = await askForPosition();
    // Without a position the earlier text and choice stay as they were.
    if (!position) return;
    const parts = await behindLoader(locations.places.getAddressFromGeocode(position));
    // The position comes last, so its coordinates win over any that the address lookup returned.
    const place = { ...parts, ...position };
    choose(place, locations.addressOf(place).address);
  };
  const goOn = () => {
    const change = { route, showDialog: false, onlyServed: true };
    // Typed text alone isn't a place, so it ends here too. Of the two kinds of choice, only a
    // suggestion has a `placeId`; a located place is first turned into an address.
    if (!chosen) {
      showMessage(t('pick_an_address'), { type: 'info' });
      setRefusals(refusals + 1);
    } else if ('placeId' in chosen) void locations.useSuggestion(chosen, change);
    else void locations.saveAddressAndNavigate(locations.addressOf(chosen), change);
  };

  return (
    <div className="mt-8">
      <div className={`flex gap-2 ${refusals % 2 ? 'shake' : ''}`}>
        <PlaceSuggestField
          className="text-ink min-w-0 flex-1"
          search={search}
          onType={(text) => {
            // Drops the choice before the search runs. Otherwise the button could open a place
            // whose name is no longer in the field.
            setChosen(undefined);
            search.type(text);
          }}
          onChoose={(suggestion) => choose(suggestion, suggestion.text)}
        />
        <Button onClick={goOn} className="bg-[#0b7a37]! text-white!">
          {t('pick_location')}
        </Button>
      </div>
      <div className="mt-3 flex flex-wrap gap-x-7">
        <Way icon={<LocateFixed size={20} />} onClick={() => void locate()}>
          {t('use_current_location')}
        </Way>
        <Way icon={<Map size={20} />} onClick={() => pickOnMap({ route, fromSignUp })}>
          {t('set_from_map')}
        </Way>
      </div>
    </div>
  );
});

const Way = ({ icon, onClick, children }: { icon: ReactNode; onClick: () => void; children: string }) => (
  <button
    type="button"
    onClick={onClick}
    className="flex min-h-11 items-center gap-2 font-medium underline-offset-4 outline-white hover:underline"
  >
    {icon}
    {children}
  </button>
);
