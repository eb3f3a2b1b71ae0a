/**
 * URL template of the map tiles, such as "https://tiles.example.org/{z}/{x}/{y}.png". Without it, the app
 * draws a placeholder map.
 */
export const mapTiles = import.meta.env?.VITE_MAP_TILES as string | undefined;

/** Copyright notice that the provider of the map tiles requires. */
export const mapAttribution = import.meta.env?.VITE_MAP_ATTRIBUTION as string | undefined;
