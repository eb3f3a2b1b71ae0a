import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { Images } from '#/provider/images';
import { pages } from '#/provider/pages';
import { ChatInbox } from '#/shared/chat/chat-inbox';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

/** Confirms that the new advertisement was received, with a link to the chat with Morvane's staff. */
export const openCreated = () =>
  navigator.sheet(<AdCreatedSuccessfullySheet />, {
    title: t('ad_created_successfully'),
    picture: Images.addAdvertisementSuccessfulIcon,
    width: 480,
  });

const AdCreatedSuccessfullySheet = observer(function AdCreatedSuccessfullySheet() {
  const layer = useLayer();
  const inbox = find(ChatInbox);
  // Load the list of chats, because only this list contains the id of the chat with Morvane's office.
  useEffect(() => {
    if (!inbox.adminChannelId) void inbox.load();
  }, [inbox]);
  const ask = () => {
    const { adminChannelId: channelId } = inbox;
    navigator.to(channelId ? pages.chat({ channelId }) : pages.chats({}));
  };
  return (
    <div className="flex flex-col gap-5 px-5 pt-2 pb-5 text-center">
      <p className="text-hint text-balance">
        {t('ad_created_successfully_description_1')}{' '}
        <button type="button" className="link" onClick={ask}>
          {t('ad_created_successfully_description_2')}
        </button>
        {t('ad_created_successfully_description_3')}
      </p>
      <Button wide onClick={() => layer.close()}>
        {t('okay')}
      </Button>
    </div>
  );
});
