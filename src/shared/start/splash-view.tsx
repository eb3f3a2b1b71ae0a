import { useDarkHead } from '#/ui/dark-head';

/** Shows from the tap on the app's icon until its first page stands; the style sheet draws the same before that. */
export function SplashView() {
  useDarkHead();
  return (
    <div className="bg-primary absolute inset-0 grid place-items-center">
      <img src="/assets/customer/images/logo_white.png" alt="Morvane" width={180} height={34} />
    </div>
  );
}
