/*
 * Checks the way of the zones from the server's response through the controller to the box that
 * the camera is told to show.
 */
import { expect, test } from 'vitest';

import { MapCamera } from '#/shared/map/map-camera';
import { startApp } from '#/test-app';
import { find } from '#/ui/registry';

import { ServiceAreaController } from './service-area-controller';

test('zones with and without an outline are listed, and the map shows all that there is to see', async () => {
  const { backend } = await startApp();
  const corner = (latitude: unknown, longitude: unknown) => ({ latitude, longitude });
  // The second corner has its numbers as text and must still count. The last one has no latitude
  // and must be dropped, which leaves three corners for the first zone. The second zone has no
  // outline at all.
  const data = [
    {
      id: 'a',
      name: 'ক',
      formatted_coordinates: [corner(22, 90), corner('24', '90'), corner(24, 92), corner(null, 9)],
    },
    { id: 'b', name: 'খ' },
  ];
  backend.refuseNext('/api/v1/customer/service/area-availability', {
    body: { response_code: 'default_200', content: { data } },
  });
  const areas = find(ServiceAreaController);
  await areas.getZoneList();
  expect(areas.zoneList.value?.map(({ id }) => id)).toEqual(['a', 'b']);
  expect(areas.polygons.map(({ outline }) => outline.length)).toEqual([3]);

  const shown: object[] = [];
  const camera = new MapCamera({ latitude: 0, longitude: 0 });
  // A minimal map that only records the boxes it is asked to fit.
  camera.attach({ show: () => {}, fit: (box) => shown.push(box) });
  areas.mapBound(camera);
  // The dropped corner's longitude of 9 must not stretch the box to the west.
  expect(shown).toEqual([{ southwest: corner(22, 90), northeast: corner(24, 92) }]);
});
