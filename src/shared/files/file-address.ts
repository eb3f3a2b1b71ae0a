import { useEffect, useState } from 'react';

/** The address at which a picked file can be shown, as long as the view stands; a stored one has its own. */
export function useFileAddress(file: File | string | undefined) {
  const [made, setMade] = useState<{ file: File; address: string }>();
  useEffect(() => {
    if (!(file instanceof File)) return undefined;
    const address = URL.createObjectURL(file);
    setMade({ file, address });
    return () => URL.revokeObjectURL(address);
  }, [file]);
  if (!(file instanceof File)) return file;
  return made?.file === file ? made.address : undefined;
}
