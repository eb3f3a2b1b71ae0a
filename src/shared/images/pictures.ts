/** Pictures whose file is called as they are: `emptyCart` is "empty_cart.png". */
export const picturesIn = <const Name extends string>(folder: string, names: readonly Name[]) =>
  Object.fromEntries(
    names.map((name) => [
      name,
      `${folder}${name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)}.png`,
    ]),
  ) as Record<Name, string>;

/**
 * Must end with a slash, because names are appended to it directly. `picturesIn` puts an
 * underscore before each capital letter and makes it lower case, so `emptyCart` becomes
 * "/assets/customer/images/empty_cart.png". Only names whose file follows that rule may be in the
 * list below. The others need an entry with their full file name: `error404` would become
 * "error404.png", since digits get no underscore, but the file is "error_404.png". Likewise,
 * `deleteProfile` would lead to "delete_profile.png" instead of "deleteAccount.png".
 */
const folder = '/assets/customer/images/';

/** The pictures that all sides show. */
export const SharedImages = {
  ...picturesIn(folder, [
    'bookingsIcon',
    'chatImage',
    'createPostBackgroundImage',
    'customPostIcon',
    'emptyAddress',
    'emptyBooking',
    'emptyCart',
    'emptyConversation',
    'emptyCoupon',
    'emptyNotification',
    'emptyOffer',
    'emptyProvider',
    'emptyReview',
    'emptySearchService',
    'emptyService',
    'emptyTransaction',
    'forgotPass',
    'helpAndSupport',
    'logo',
    'logoutIcon',
    'logoWhite',
    'maintenance',
    'otp',
    'providerImage',
    'update',
    'us',
    'verified',
    'warning',
  ]),
  adminPlaceHolder: `${folder}admin_placeholder.png`,
  bn: `${folder}bangladesh.png`,
  deleteProfile: `${folder}deleteAccount.png`,
  docIcon: `${folder}doc.png`,
  downloadImage: `${folder}download_icon.png`,
  error404: `${folder}error_404.png`,
  file: `${folder}file_icon.png`,
  fileIcon: `${folder}file.png`,
  image: `${folder}image_icon.png`,
  imageIcon: `${folder}image.png`,
  jpegIcon: `${folder}jpeg.png`,
  jpgIcon: `${folder}jpg.png`,
  pdfIcon: `${folder}pdf.png`,
  pngIcon: `${folder}png.png`,
  searchIcon: `${folder}search.png`,
  userPlaceHolder: `${folder}user_placeholder.png`,
  webpIcon: `${folder}wep.png`,
  xlsIcon: `${folder}xls.png`,
  xlsxIcon: `${folder}xlsx.png`,
};
