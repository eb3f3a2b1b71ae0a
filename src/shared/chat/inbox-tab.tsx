import { Inbox } from './conversation-list-screen';

/** The inbox as a tab of the app's first page, so without a back button. */
export default function InboxTab() {
  return <Inbox back={false} />;
}
