const known = new Map<string, string>();

/** Returns the id of a sample row: a UUID that is the same at every start. */
export function sampleId(kind: string, name: string | number) {
  const key = `${kind}/${name}`;
  const id = known.get(key) ?? makeId(key);
  known.set(key, id);
  return id;
}

function makeId(key: string) {
  let hex = '';
  for (let part = 0; part < 4; part++) {
    let hash = 2166136261 ^ (part * 0x9e3779b1);
    for (const letter of key) hash = Math.imul(hash ^ letter.charCodeAt(0), 16777619);
    hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d);
    hex += ((hash ^ (hash >>> 13)) >>> 0).toString(16).padStart(8, '0');
  }
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20)}`;
}
