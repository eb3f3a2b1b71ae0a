import type { Page } from '@playwright/test';

interface Position {
  latitude: number;
  longitude: number;
}

/** Returns the position of a place on a map of the whole world, in pixels. */
function onWorld({ latitude, longitude }: Position, zoom: number) {
  const size = 256 * 2 ** zoom;
  const sine = Math.sin((latitude * Math.PI) / 180);
  return {
    x: ((longitude + 180) / 360) * size,
    y: (0.5 - Math.log((1 + sine) / (1 - sine)) / (4 * Math.PI)) * size,
  };
}

const mapOf = (page: Page) => page.locator('[data-centre]:visible');

async function centreOf(page: Page): Promise<Position> {
  const [latitude = 0, longitude = 0] = ((await mapOf(page).getAttribute('data-centre')) ?? '')
    .split(' ')
    .map(Number);
  return { latitude, longitude };
}

/** Drags the map with the mouse until the place is under the pin. */
export async function moveMap(page: Page, place: Position) {
  const box = await mapOf(page).boundingBox();
  if (!box) throw new Error('No map shows');
  const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  for (let pulls = 0; pulls < 30; pulls++) {
    const zoom = Number(await mapOf(page).getAttribute('data-zoom'));
    const [here, there] = [onWorld(await centreOf(page), zoom), onWorld(place, zoom)];
    const away = { x: there.x - here.x, y: there.y - here.y };
    if (Math.hypot(away.x, away.y) < 3) return;
    const part = Math.min(1, 120 / Math.max(Math.abs(away.x), Math.abs(away.y)));
    await page.mouse.move(middle.x, middle.y);
    await page.mouse.down();
    await page.mouse.move(middle.x - away.x * part, middle.y - away.y * part, { steps: 4 });
    // Without a pause before the release, the map would glide on.
    await page.waitForTimeout(120);
    await page.mouse.up();
  }
  throw new Error('The map never got there');
}
