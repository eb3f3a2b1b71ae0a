/** Such as "https://tiles.example.org/{z}/{x}/{y}.png"; without it maps draw a ground of their own. */
export const mapTiles = import.meta.env?.VITE_MAP_TILES as string | undefined;

/** Whom the tiles come from, as their maker wants it said. */
export const mapAttribution = import.meta.env?.VITE_MAP_ATTRIBUTION as string | undefined;
