/*
 * Renders the shared plain home for the serviceman role.
 */
import { PlainHome } from '#/mode/plain-home';

export default function ServicemanHomeScreen() {
  return <PlainHome role="serviceman" />;
}
