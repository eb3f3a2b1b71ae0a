import type { Screen } from '#/ui/page';

import type { Feature } from './plan';

/** The screen of a page that only a plan with this feature opens, whichever way leads there. */
export const forPlan =
  <Values extends object>(feature: Feature, load: () => Promise<{ default: Screen<Values> }>) =>
  async () => {
    const [{ PlanGate }, { default: View }] = await Promise.all([import('./plan-gate'), load()]);
    const Guarded = (values: Values) => (
      <PlanGate feature={feature}>
        <View {...values} />
      </PlanGate>
    );
    return { default: Guarded };
  };
