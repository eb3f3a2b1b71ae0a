/*
 * Shows the plain home page with the provider role filled in.
 */
import { PlainHome } from '#/mode/plain-home';

export default function ProviderHomeScreen() {
  return <PlainHome role="provider" />;
}
