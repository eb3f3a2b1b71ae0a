import { Inbox } from './conversation-list-screen';

/** The chats as one of the tabs of a role's first page, from which no way leads back. */
export default function InboxTab() {
  return <Inbox back={false} />;
}
