import { useDarkHead } from '#/ui/dark-head';

/**
 * The logo, shown until the first page is ready. Before this component runs, `index.html` shows the same
 * logo.
 */
export function SplashView() {
  useDarkHead();
  return (
    <div className="bg-primary absolute inset-0 grid place-items-center">
      <img src="/assets/customer/images/logo_white.png" alt="Morvane" width={180} height={34} />
    </div>
  );
}
