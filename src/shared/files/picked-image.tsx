import { useEffect, useState } from 'react';

/** A picture that is still on this device. */
export function PickedImage({ file, className }: { file: File; className: string }) {
  const [address, setAddress] = useState<string>();
  useEffect(() => {
    const made = URL.createObjectURL(file);
    setAddress(made);
    return () => URL.revokeObjectURL(made);
  }, [file]);
  return <img src={address} alt="" className={`bg-soft shrink-0 rounded-lg object-cover ${className}`} />;
}
