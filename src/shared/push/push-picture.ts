import { isNative } from '#/platform/device';
import { network } from '#/platform/network';
import { pause } from '#/platform/pause';
import type { PushMessage } from '#/platform/push';
import { encodeSegment } from '#/ui/page';

/** A notification is worth more than its picture. */
const pictureTimeout = 5000;

/** The whole address of a message's picture, once it is sure that there is one. */
export async function pictureOf({ data }: PushMessage): Promise<string | undefined> {
  const { image } = data;
  // Android's notifications take none.
  if (!image || isNative || !('Image' in globalThis)) return undefined;
  const picture = new Image();
  picture.src = /^https?:/.test(image)
    ? image
    : `${network.origin}/storage/app/public/notification/${encodeSegment(image)}`;
  const loaded = picture.decode().then(
    () => picture.src,
    () => undefined,
  );
  return Promise.race([loaded, pause(pictureTimeout)]);
}
