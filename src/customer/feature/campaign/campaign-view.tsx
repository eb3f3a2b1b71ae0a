/*
 * Renders the campaigns of the shared controller as a carousel of pictures, and a skeleton as the
 * placeholder. Pressing a picture hands the whole campaign to the controller, which decides where
 * to go. A single campaign fills the width, while several take 94% each, so that the edge of a
 * neighbour shows.
 */
import { observer } from 'mobx-react-lite';

import { HomeSection } from '#/customer/feature/home/home-section';
import { Carousel } from '#/ui/lists/carousel';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { Skeleton } from '#/ui/status/skeleton';
import { t } from '#/ui/texts';

import { CampaignController } from './campaign-controller';

/**
 * Shared by the skeleton and the pictures, so that both have the same height. A window 400px wide
 * gives 160px.
 */
const shape = 'h-[40vw] min-[451px]:h-87.5 rounded-xl';

/** Carousel of campaigns on phones and tablets. */
export const CampaignView = observer(function CampaignView() {
  const campaigns = find(CampaignController);
  return (
    <HomeSection
      list={campaigns.campaignList}
      className="mt-7 px-4"
      placeholder={<Skeleton className={`${shape} mb-4.5 w-[94%]`} />}
    >
      {(value) => (
        <Carousel label={t('campaigns')} every={7} slide={value.length > 1 ? 'basis-[94%]' : 'basis-full'}>
          {value.map((campaign) => (
            <button
              key={campaign.id}
              type="button"
              onClick={() => void campaigns.navigateFromCampaign(campaign)}
              className="block w-full rounded-xl"
            >
              <Picture
                src={campaign.coverImageFullPath}
                alt={campaign.campaignName ?? ''}
                className={`${shape} border-line w-full border`}
              />
            </button>
          ))}
        </Carousel>
      )}
    </HomeSection>
  );
});
