interface AddToCart {
  currency: string;
  itemId: string;
  itemName: string;
  quantity: number;
  /** Of one unit. */
  price: number;
}

type Send = (event: AddToCart) => unknown;

/** Tells the business's analytics services what customers do. The app adds those that it is built with. */
export const AnalyticsHelper = {
  services: [] as Send[],

  /** Never disturbs the customer: a failure ends the event and is kept quiet. */
  async logAddToCart(event: AddToCart) {
    try {
      for (const send of this.services) await send(event);
    } catch {
      // Nobody waits for it.
    }
  },
};
