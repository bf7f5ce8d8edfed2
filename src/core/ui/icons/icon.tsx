// Icons: `<Icon name="add" size={20} />`, in the colour of the text around them. Names are those of the rounded
// Material set. A new one is written where it is wanted; then run `node_modules/.bin/node scripts/icons.ts`.
import { useSyncExternalStore } from 'react';
import { Signal } from '#core/platform/phone.ts';
import { scaled } from '../theme/scaled.ts';
import firstIcons from './first-icons.ts';
import type homeIcons from './home-icons.ts';
import type moreIcons from './more-icons.ts';
import type staffIcons from './staff-icons.ts';

export type IconName =
  keyof typeof firstIcons | keyof typeof homeIcons | keyof typeof moreIcons | keyof typeof staffIcons;

const paths = new Map<string, string>(Object.entries(firstIcons));
const loaded = new Signal();
let loading: Promise<void> | undefined;

/** For drawings that come with the screens that need them. */
export function addIcons(drawings: Readonly<Record<string, string>>) {
  for (const [name, path] of Object.entries(drawings)) paths.set(name, path);
  loaded.send();
}

/** Brings the drawings that the first screens do without. Shown icons ask for it by themselves. */
export function loadAllIcons(): Promise<void> {
  loading ??= import('./more-icons.ts').then(
    (module) => addIcons(module.default),
    () => {
      loading = undefined;
    },
  );
  return loading;
}

/** Its drawing on a field of 24 by 24, once it is there. */
export function pathOf(name: IconName): string | undefined {
  const path = paths.get(name);
  if (path === undefined) loadAllIcons();
  return path;
}

/** These point along the reading direction. */
const directional: ReadonlySet<string> = new Set([
  'arrow_back',
  'arrow_forward',
  'chevron_left',
  'chevron_right',
  'undo',
  'redo',
  'send',
  'login',
  'logout',
  'subdirectory_arrow_right',
  'format_list_bulleted',
]);

export interface IconProps {
  name: IconName;
  /** In px at normal text size. */
  size?: number;
  className?: string;
  color?: string;
}

export function Icon({ name, size = 24, className = '', color }: IconProps) {
  const path = useSyncExternalStore(
    (changed) => loaded.listen(changed),
    () => pathOf(name),
  );
  const length = scaled(size);
  return (
    <svg
      aria-hidden="true"
      className={`inline-block shrink-0 ${directional.has(name) ? 'rtl:-scale-x-100' : ''} ${className}`}
      fill="currentColor"
      style={{ width: length, height: length, color }}
      viewBox="0 0 24 24"
    >
      <path d={path} />
    </svg>
  );
}
