import { useEffect, useState } from 'react';

/**
 * Returns a URL to show a file that the user has picked, valid until the component is unmounted. If `file` is
 * a URL, it is returned unchanged.
 */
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
