/**
 * URL template of the map tiles, such as "https://tiles.example.org/{z}/{x}/{y}.png". If it isn't set, maps
 * show an imaginary town.
 */
export const mapTiles = import.meta.env?.VITE_MAP_TILES as string | undefined;

/** Copyright notice that the provider of the map tiles requires. */
export const mapAttribution = import.meta.env?.VITE_MAP_ATTRIBUTION as string | undefined;
