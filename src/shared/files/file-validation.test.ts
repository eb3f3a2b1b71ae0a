/*
 * Runs the file pickers against a fake browser file chooser, then checks the files they return and
 * the message that `told` reports. A test calls `userChooses` before it picks, and that choice
 * stays in place for further picks until it is replaced or the test ends. The last test covers
 * only the wording of sizes.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { SplashController } from '#/customer/feature/splash/splash-controller';
import { startApp, told } from '#/test-app';
import { snackBarPlace } from '#/ui/messages';
import { find } from '#/ui/registry';
import { texts } from '#/ui/texts';

import { formatFileSize, ImageSize } from './file-size';
import { FileValidationHelper } from './file-validation';

const megabyte = 1024 * 1024;
/**
 * The file really holds `size` bytes, so the size checks see a true `File.size`.
 */
const file = (name: string, size = 10, type = '') => new File([new Uint8Array(size)], name, { type });

/** Replaces the browser's file chooser by one in which the user picks these files at once. */
function userChooses(...files: File[]) {
  const input = Object.assign(new EventTarget(), {
    files,
    remove() {},
    // The event is sent during the click itself, so only listeners added before the click hear it.
    // An empty choice acts like a closed chooser and sends `cancel`.
    click: () => input.dispatchEvent(new Event(files.length > 0 ? 'change' : 'cancel')),
  });
  vi.stubGlobal('document', { createElement: () => input, body: { append() {} } });
}

const { validateAndPickImage, validateAndPickFile, validateAndPickDocuments } = FileValidationHelper;

beforeEach(async () => {
  await startApp();
  await texts.load('en');
});
// Removes the stubbed globals and the message, so that neither reaches the next test. The test of
// accepted pictures expects no message at all.
afterEach(() => {
  vi.unstubAllGlobals();
  snackBarPlace.hide();
});

// Upper case in an extension doesn't matter. `image:1042` has no dot, so its format `png` comes
// from the MIME type.
test.each([
  ['PHOTO.JPG', ''],
  ['image:1042', 'image/png'],
])('a picture called %s is taken', async (name, type) => {
  const photo = file(name, 10, type);
  userChooses(photo);
  expect(await validateAndPickImage()).toBe(photo);
  expect(told()).toBeUndefined();
});

test('a picture of another kind is refused with the kinds that are taken', async () => {
  userChooses(file('photo.heic'));
  expect(await validateAndPickImage()).toBeUndefined();
  expect(told()).toBe("This type of file can't be used. Allowed formats: png, jpg, jpeg, gif, webp");
});

test('a picture for which the phone has no memory is refused with a word', async () => {
  const picture = { width: 4000, height: 3000, close() {} };
  vi.stubGlobal('createImageBitmap', () => Promise.resolve(picture));
  // The name passes the format check and the picture opens, but writing the smaller copy fails.
  // `pick` turns that rejection into an undefined file, which gets the message for unreadable
  // pictures.
  const convertToBlob = () => Promise.reject(new DOMException('Out of memory', 'EncodingError'));
  vi.stubGlobal(
    'OffscreenCanvas',
    class {
      getContext = () => null;
      convertToBlob = convertToBlob;
    },
  );
  userChooses(file('photo.jpg'));
  expect(await validateAndPickImage()).toBeUndefined();
  expect(told()).toBe("This picture can't be opened. Choose another one.");
});

test('the limit is the configured one, or 20 MB, and a field may set its own', async () => {
  userChooses(file('plan.pdf', 20 * megabyte));
  expect(await validateAndPickFile(['pdf'])).toBeDefined();
  // The limit itself is still allowed, so one byte more is the smallest size refused. Both sizes
  // in the message read 20.00 MB because they are rounded to two decimals.
  userChooses(file('plan.pdf', 20 * megabyte + 1));
  expect(await validateAndPickFile(['pdf'])).toBeUndefined();
  expect(told()).toBe('File size (20.00 MB) is larger than the limit (20.00 MB)');

  find(SplashController).configuration.set({ content: { maxImageUploadSize: 5 * megabyte } });
  userChooses(file('plan.pdf', 5 * megabyte + 1));
  expect(await validateAndPickFile(['pdf'])).toBeUndefined();
  // The same file of 5 MB and one byte now passes, because the field's own limit of 6 MB takes
  // precedence over the configured 5 MB.
  expect(await validateAndPickFile(['pdf'], { maxFileSizeInMB: 6 })).toBeDefined();
});

test('a field without formats takes any file, others only theirs', async () => {
  userChooses(file('list.odt'));
  expect(await validateAndPickFile([])).toBeDefined();
  // The chooser still offers `list.odt`, so only the list of formats differs between the two
  // picks.
  expect(await validateAndPickFile(['pdf'])).toBeUndefined();
});

test('one bad document among several is named by its place, and none is handed back', async () => {
  userChooses(file('a.pdf'), file('b.exe'), file('c.pdf'));
  expect(await validateAndPickDocuments()).toEqual([]);
  expect(told()).toMatch(/^File 2: This type/);
  // Formats of all files are checked before any size. Here both formats pass, and the empty second
  // file fails in the later size check. Places count from 1, so index 1 is File 2.
  userChooses(file('a.pdf'), file('b.pdf', 0));
  expect(await validateAndPickDocuments()).toEqual([]);
  expect(told()).toMatch(/^File 2: This file is empty/);
  userChooses();
  expect(await validateAndPickDocuments()).toEqual([]);
});

test('sizes are written to be read', () => {
  expect([1023, 1536, 1024 * megabyte].map(formatFileSize)).toEqual(['1023 B', '1.50 KB', '1.00 GB']);
  const label = (size: number) => ImageSize.getFileSizeFromPlatformFileToString({ size });
  // Exactly one megabyte still counts as kilobytes in this label, which changes unit only above
  // it. `formatFileSize` already changes unit at the boundary, as its 1.00 GB shows.
  expect([label(megabyte), label(1.5 * megabyte)]).toEqual(['1024.0 KB', '1.5 MB']);
});
