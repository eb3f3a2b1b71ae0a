/*
 * Shows the chat button if the configuration names an administrator, and creates the channel when
 * it is pressed.
 */
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { Images } from '#/customer/images';
import { ConversationController } from '#/shared/chat/conversation-controller';
import { find } from '#/ui/registry';
import { Spinner } from '#/ui/status/spinner';
import { t } from '#/ui/texts';
import { useRun } from '#/ui/use-run';

/** Floating button that opens a chat with Morvane's administration. */
export const ChatWithAdmin = observer(function ChatWithAdmin() {
  // Called before the early return below, because React needs the same hooks in the same order on
  // every render.
  const [isOpening, open] = useRun();
  const id = configuration().adminDetails?.id;
  if (!id) return null;
  // The strip spans the full width but ignores the pointer, so content beneath it stays clickable;
  // the button alone turns pointer events back on.
  return (
    <div className="pointer-events-none sticky bottom-0 z-4 mt-auto flex justify-end pt-4 pb-(--safe-bottom)">
      <button
        type="button"
        aria-label={t('chat_with_admin')}
        aria-busy={isOpening}
        onClick={() => open(() => find(ConversationController).createChannel({ id }))}
        className="bg-filled shadow-panel pointer-events-auto grid size-14 place-items-center rounded-full text-white"
      >
        {isOpening ? (
          <Spinner size={24} className="text-white" />
        ) : (
          <img src={Images.adminChat} alt="" width={30} height={30} />
        )}
      </button>
    </div>
  );
});
