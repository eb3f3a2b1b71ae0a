import { useFileAddress } from './file-address';

/** A picture that was picked on this device and isn't uploaded yet. */
export function PickedImage({ file, className }: { file: File; className: string }) {
  const address = useFileAddress(file);
  return <img src={address} alt="" className={`bg-soft shrink-0 rounded-lg object-cover ${className}`} />;
}
