// Something at its place on the map, drawn with the app's own elements.
import { DivIcon, DomEvent, type Map as LeafletMap, Marker } from 'leaflet';
import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import type { Spot } from '../../logic/spot.ts';

export const MapContext = createContext<LeafletMap | undefined>(undefined);

export interface MapMarkProps {
  at: Spot;
  /** Lies above the others. */
  isOnTop?: boolean;
  /** Its middle lies on the spot. */
  children: ReactNode;
}

export function MapMark({ at: { latitude, longitude }, isOnTop = false, children }: MapMarkProps) {
  const map = useContext(MapContext);
  const [holder] = useState(makeHolder);
  useEffect(() => {
    if (!map) return;
    const icon = new DivIcon({ html: holder, className: 'map-mark', iconSize: [0, 0] });
    const zIndexOffset = isOnTop ? 10_000 : 0;
    const marker = new Marker([latitude, longitude], { icon, interactive: false, keyboard: false, zIndexOffset });
    marker.addTo(map);
    return () => {
      marker.remove();
    };
  }, [map, holder, latitude, longitude, isOnTop]);
  return createPortal(children, holder);
}

/** A press on a mark is none on the ground below. */
function makeHolder() {
  const holder = document.createElement('div');
  DomEvent.disableClickPropagation(holder);
  return holder;
}
