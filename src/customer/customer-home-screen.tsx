/*
 * Shows the shared plain home for the customer role.
 */
import { PlainHome } from '#/mode/plain-home';

export default function CustomerHomeScreen() {
  return <PlainHome role="customer" />;
}
