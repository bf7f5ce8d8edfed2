// The map: moved by a finger, the mouse or the arrow keys, with whatever is to be seen on it as its children. It stays
// where it was left while its page is covered.
import 'leaflet/dist/leaflet.css';
import './map-view.css';
import { useAtomValue } from 'jotai';
import {
  type LatLng,
  LatLngBounds,
  Map as LeafletMap,
  type MapOptions,
  type PointExpression,
  TileLayer,
} from 'leaflet';
import { type ReactNode, type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react';
import { onlineProvider } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { reducesMotion } from '#core/ui/theme/motion.ts';
import type { Spot } from '../../logic/spot.ts';
import { mapSourceProvider } from '../../store/map-source.ts';
import { MapContext } from './map-mark.tsx';
import { MapRoundButton } from './map-round-button.tsx';

/** In px; what lies over the map keeps clear of its marks. */
export interface Margins {
  readonly top: number;
  readonly bottom: number;
  readonly sides: number;
}

export interface MapControls {
  /** Without a zoom the map keeps its own. */
  moveTo(spot: Spot, zoom?: number): void;
  fit(spots: readonly Spot[], margins: Margins): void;
}

export interface MapViewProps {
  /** What a screen reader calls the map. */
  label: string;
  /** What is in sight at first: all of them, or the one at this zoom. */
  spots: readonly [Spot, ...Spot[]];
  zoom: number;
  margins?: Margins;
  /** Follows the middle of the map. */
  onMoved?: (middle: Spot) => void;
  /** A tap on the ground. */
  onPress?: () => void;
  controls?: Ref<MapControls>;
  /** A picture that cannot be moved. */
  isStill?: boolean;
  /** Where the zoom buttons stand, as classes. */
  zoomButtons?: string;
  /** Marks and nothing else. */
  children?: ReactNode;
}

const usualMargins: Margins = { top: 50, bottom: 50, sides: 50 };

export function MapView(props: MapViewProps) {
  const { label, spots, zoom, margins = usualMargins, onMoved, onPress, controls, children } = props;
  const { isStill = false, zoomButtons = 'right-12 bottom-28' } = props;
  const t = useTexts();
  const element = useRef<HTMLDivElement>(null);
  const left = useRef<{ readonly middle: Spot; readonly zoom: number }>(undefined);
  const [map, setMap] = useState<LeafletMap>();
  const source = useAtomValue(mapSourceProvider);

  const begin = useEffectEvent((made: LeafletMap) => {
    if (left.current) made.setView(pointOf(left.current.middle), left.current.zoom);
    else if (spots.length > 1) showAll(made, spots, margins);
    else made.setView(pointOf(spots[0]), zoom);
  });
  const follow = useEffectEvent((made: LeafletMap) => {
    left.current = { middle: spotAt(made.getCenter()), zoom: made.getZoom() };
    onMoved?.(left.current.middle);
  });
  const press = useEffectEvent(() => onPress?.());

  useEffect(() => {
    const made = new LeafletMap(element.current!, isStill ? stillOptions : movingOptions());
    begin(made);
    made.on('move', () => follow(made));
    made.on('click', () => press());
    const resized = new ResizeObserver(() => made.invalidateSize({ pan: false }));
    resized.observe(element.current!);
    setMap(made);
    return () => {
      resized.disconnect();
      // A zoom that is still on its way ends here, not later on a map that is gone.
      const moving = made.getContainer().querySelector('.leaflet-proxy');
      moving?.dispatchEvent(new TransitionEvent('transitionend', { propertyName: 'transform' }));
      made.off();
      made.remove();
      setMap(undefined);
    };
  }, [isStill]);

  useImperativeHandle(
    controls,
    () => ({
      moveTo: (spot, nearer) => map?.setView(pointOf(spot), nearer ?? map.getZoom()),
      fit: (given, kept) => map && showAll(map, given, kept),
    }),
    [map],
  );

  return (
    <div
      className="relative isolate size-full"
      dir="ltr"
      inert={isStill}
      onTouchStart={(event) => event.stopPropagation()}
    >
      <div aria-label={label} className="map-view size-full" data-touchable="" ref={element} role="application" />
      {map && (
        <MapContext value={map}>
          <Ground map={map} />
          {children}
          {!isStill && (
            <div className={`absolute z-1000 flex flex-col gap-10 ${zoomButtons}`}>
              <MapRoundButton icon="add" label={t('نزدیک‌تر', 'Zoom in', 'تكبير')} onPress={() => map.zoomIn()} />
              <MapRoundButton icon="remove" label={t('دورتر', 'Zoom out', 'تصغير')} onPress={() => map.zoomOut()} />
            </div>
          )}
        </MapContext>
      )}
      {!isStill && source.attribution && (
        <p className="pointer-events-none absolute bottom-6 left-6 z-1000 rounded-4 bg-surface/80 px-6 py-1 text-[0.625rem] text-text-secondary">
          <bdi>{source.attribution}</bdi>
        </p>
      )}
    </div>
  );
}

const pointOf = ({ latitude, longitude }: Spot): [number, number] => [latitude, longitude];

/** To a few centimetres, also after a trip around the world. */
function spotAt(point: LatLng): Spot {
  const { lat, lng } = point.wrap();
  return { latitude: Number(lat.toFixed(6)), longitude: Number(lng.toFixed(6)) };
}

const bare: MapOptions = { attributionControl: false, zoomControl: false };

const stillOptions: MapOptions = {
  ...bare,
  dragging: false,
  keyboard: false,
  touchZoom: false,
  doubleClickZoom: false,
  scrollWheelZoom: false,
};

function movingOptions(): MapOptions {
  const moves = !reducesMotion();
  return { ...bare, fadeAnimation: moves, zoomAnimation: moves, inertia: moves };
}

function showAll(map: LeafletMap, spots: readonly Spot[], { top, bottom, sides }: Margins) {
  const [paddingTopLeft, paddingBottomRight]: PointExpression[] = [
    [sides, top],
    [sides, bottom],
  ];
  map.fitBounds(new LatLngBounds(spots.map(pointOf)), { paddingTopLeft, paddingBottomRight, maxZoom: 16 });
}

/** The pictures. Those that did not come are asked for again once there is a network. */
function Ground({ map }: { map: LeafletMap }) {
  const t = useTexts();
  const { address, subdomains, minZoom, maxZoom } = useAtomValue(mapSourceProvider);
  const online = useAtomValue(onlineProvider);
  const [isMissing, setMissing] = useState(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: with the network comes what is missing
  useEffect(() => {
    map.setMinZoom(minZoom);
    map.setMaxZoom(maxZoom);
    const layer = new TileLayer(address, { subdomains, minZoom, maxZoom });
    layer.on('tileerror', () => setMissing(true));
    layer.on('tileload', () => setMissing(false));
    layer.addTo(map);
    return () => {
      layer.remove();
    };
  }, [map, address, subdomains, minZoom, maxZoom, online]);
  if (!isMissing) return null;
  return (
    <p
      className="pointer-events-none absolute inset-x-64 top-12 z-1000 mx-auto flex w-fit items-center gap-6 rounded-full bg-surface px-12 py-6 text-caption shadow-raised"
      dir="auto"
      role="status"
    >
      <Icon name="cloud_off" size={16} />
      {t('تصویر نقشه نیامد', 'The map picture didn’t load', 'لم تظهر صورة الخريطة')}
    </p>
  );
}
