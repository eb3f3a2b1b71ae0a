import 'leaflet/dist/leaflet.css';
import {
  DivIcon,
  GridLayer,
  type LatLngExpression,
  LatLngBounds,
  LayerGroup,
  Map,
  Marker,
  type Point,
  Polygon,
  SVG,
  TileLayer,
} from 'leaflet';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';

import type { Position } from '#/platform/position';
import { wantsLessMotion } from '#/ui/motion';
import { theme } from '#/ui/theme';

import { drawGround } from './drawn-ground';
import { closestZoom, type DrawnMap, type MapCamera } from './map-camera';
import { mapAttribution, mapTiles } from './map-tiles';
import type { MapArea, MapContent } from './map-view';

const at = ({ latitude, longitude }: Position): LatLngExpression => [latitude, longitude];
// A constant, since a new empty list in each render would make the effects draw the map's content again.
const none: readonly never[] = [];

/** The map itself, drawn by Leaflet. `MapView` loads this file on demand, after the screen's own code. */
export default observer(function LeafletMap({
  camera,
  label,
  areas = none,
  landmarks = none,
  markers = none,
  centred = false,
}: MapContent) {
  const place = useRef<HTMLDivElement>(null);
  const [map, setMap] = useState<Map>();
  const [drawn, setDrawn] = useState(!mapTiles);

  useEffect(() => {
    const element = place.current;
    if (!element) return undefined;
    const { map: made, driver } = drawMap(element, camera, centred);
    if (mapTiles) {
      const layer = new TileLayer(mapTiles, {
        className: 'map-tiles',
        maxZoom: closestZoom,
        attribution: mapAttribution,
      });
      // If tiles can't be loaded, for example offline, draw an imaginary town instead.
      layer.once('tileerror', () => setDrawn(true)).addTo(made);
    }
    const size = new ResizeObserver(() => {
      if (element.clientHeight > 0) made.invalidateSize({ animate: false });
    });
    size.observe(element);
    const detach = camera.attach(driver);
    setMap(made);
    return () => {
      size.disconnect();
      detach();
      // Ends a running zoom animation. Leaflet would continue it on the removed map and throw an error.
      Object.assign(made, { _animatingZoom: false });
      made.remove();
    };
  }, [camera, centred]);

  const { dark } = theme;
  useEffect(() => {
    if (!map || !drawn) return undefined;
    const ground = groundLayer(map.getContainer()).addTo(map);
    return () => void ground.remove();
  }, [map, drawn, dark]);

  return (
    <>
      {/* The role makes screen readers pass on the arrow keys, which move the map. */}
      <div ref={place} role="application" aria-label={label} />
      {map && (
        <>
          <Areas map={map} areas={areas} className="map-area" />
          {drawn && <Areas map={map} areas={landmarks} className="map-area-quiet" />}
          {markers.map(({ key, position, view }) => (
            <PlacedView key={key} map={map} position={position}>
              {view}
            </PlacedView>
          ))}
        </>
      )}
    </>
  );
});

function drawMap(element: HTMLElement, camera: MapCamera, centred: boolean) {
  const zooming = centred ? 'center' : true;
  const calm = wantsLessMotion();
  const map = new Map(element, {
    center: at(camera.target),
    zoom: camera.zoom,
    minZoom: 0,
    maxZoom: closestZoom,
    zoomControl: false,
    attributionControl: Boolean(mapAttribution),
    worldCopyJump: true,
    scrollWheelZoom: zooming,
    touchZoom: zooming,
    doubleClickZoom: zooming,
    zoomAnimation: !calm,
    fadeAnimation: !calm,
    inertia: !calm,
    renderer: new SVG({ padding: 0.6 }),
  });
  map.attributionControl?.setPrefix(false).setPosition('bottomleft');
  const tell = () => {
    const { lat, lng } = map.getCenter();
    camera.moved({ latitude: lat, longitude: lng }, map.getZoom());
  };
  const mark = () => {
    element.dataset.centre = `${camera.target.latitude.toFixed(6)} ${camera.target.longitude.toFixed(6)}`;
    element.dataset.zoom = String(camera.zoom);
  };

  // A drag that begins on a marker moves the map, and must not count as a click on the marker.
  let isDragged = false;
  element.addEventListener('pointerdown', () => (isDragged = false), true);
  map.on('dragstart', () => (isDragged = true));
  const dropClick = (event: MouseEvent) => isDragged && event.detail > 0 && event.stopPropagation();
  element.addEventListener('click', dropClick, true);

  // Leaflet ignores moves during a zoom animation, so the latest one waits in `next`.
  let isZooming = false;
  let next: (() => void) | undefined;
  const go = (move: () => void) => {
    if (isZooming) next = move;
    else move();
  };

  map.on('zoomanim', () => (isZooming = true));
  map.on('zoomend', () => (isZooming = false));
  map.on('movestart', () => camera.started());
  // Ignore moves while `camera.moving` is false: resizing the window moves the map a little too.
  map.on('move', () => camera.moving && tell());
  map.on('moveend', () => {
    if (!camera.moving) return;
    tell();
    const onwards = next;
    next = undefined;
    if (onwards) return onwards();
    camera.rested();
    mark();
  });
  mark();

  // Returns the options for a move. Without options, Leaflet animates short moves and jumps to distant
  // positions.
  const gliding = (animated: boolean) => (animated && !calm ? {} : { animate: false });
  const driver: DrawnMap = {
    show: (target, zoom, animated) => go(() => map.setView(at(target), zoom, gliding(animated))),
    fit: ({ southwest, northeast }, margin, animated) =>
      go(() => {
        const bounds = new LatLngBounds(at(southwest), at(northeast));
        map.fitBounds(bounds, { padding: fittingMargin(element, margin), ...gliding(animated) });
      }),
  };
  return { map, driver };
}

/** Limits the margin to a fifth of the map's size, or a small map would have no room left. */
function fittingMargin(element: HTMLElement, margin: number): [number, number] {
  return [Math.min(margin, element.clientWidth / 5), Math.min(margin, element.clientHeight / 5)];
}

function groundLayer(element: HTMLElement) {
  const style = getComputedStyle(element);
  const color = (name: string) => style.getPropertyValue(`--map-${name}`);
  const colors = {
    block: color('block'),
    otherBlock: color('other-block'),
    park: color('park'),
    street: color('street'),
    road: color('road'),
  };
  const createTile = (tile: { x: number; y: number; z: number }) => {
    const canvas = document.createElement('canvas');
    const sharpness = Math.min(2, devicePixelRatio);
    canvas.width = 256 * sharpness;
    canvas.height = 256 * sharpness;
    const context = canvas.getContext('2d');
    context?.scale(sharpness, sharpness);
    if (context) drawGround(context, tile, colors);
    return canvas;
  };
  return Object.assign(new GridLayer({ zIndex: 0 }), { createTile });
}

function Areas({ map, areas, className }: { map: Map; areas: readonly MapArea[]; className: string }) {
  useEffect(() => {
    const outlines = areas.map(
      ({ outline }) => new Polygon(outline.map(at), { className, interactive: false }),
    );
    const group = new LayerGroup(outlines).addTo(map);
    return () => void group.remove();
  }, [map, areas, className]);
  return null;
}

interface PlacedProps {
  map: Map;
  position: Position;
  children: ReactNode;
}

const leafletMarker = Marker.prototype as unknown as { _setPos: (this: Marker, point: Point) => void };

/**
 * A marker that is placed by a 2D transform. With Leaflet's 3D transforms, the browser needs a layer for each
 * marker.
 */
class FlatMarker extends Marker {
  _setPos(point: Point) {
    leafletMarker._setPos.call(this, point);
    const icon = this.getElement();
    if (icon) icon.style.transform = `translate(${point.x}px, ${point.y}px)`;
  }
}

function PlacedView({ map, position, children }: PlacedProps) {
  const [element] = useState(() => {
    const made = document.createElement('div');
    made.className = 'map-marker';
    return made;
  });
  const { latitude, longitude } = position;
  useEffect(() => {
    const icon = new DivIcon({ html: element, className: '', iconSize: [0, 0] });
    const marker = new FlatMarker([latitude, longitude], { icon, interactive: false, keyboard: false });
    marker.addTo(map);
    return () => void marker.remove();
  }, [map, element, latitude, longitude]);
  return createPortal(children, element);
}
