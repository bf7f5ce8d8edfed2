// The colour and the icon of each kind of asset, the same on every page.
import type { AssetKind } from '#core/model/enums.ts';
import type { IconName } from '../icons/icon.tsx';

export interface AssetKindLook {
  /** "#rrggbb" */
  readonly color: string;
  /**
   * Drawn at half the size of the whole face, in the same colour that tints its ground and border.
   */
  readonly icon: IconName;
}

/**
 * The last resort of AssetIcon, for keys with neither drawing nor badge. The Record type demands
 * an entry for each kind, so the lookup there needs no fallback.
 */
export const assetKindLooks: Readonly<Record<AssetKind, AssetKindLook>> = {
  tala: { color: '#f0b429', icon: 'workspace_premium' },
  arz: { color: '#2e90fa', icon: 'attach_money' },
  sahm: { color: '#0ba66b', icon: 'show_chart' },
  sandogh: { color: '#9b51e0', icon: 'pie_chart' },
  daramad_sabet: { color: '#3e5c76', icon: 'savings' },
  arz_digital: { color: '#7a5af8', icon: 'currency_bitcoin' },
  kala: { color: '#b87333', icon: 'propane_tank' },
  mellk: { color: '#f79009', icon: 'home_work' },
  khodro: { color: '#06aed4', icon: 'directions_car' },
  digar: { color: '#667085', icon: 'category' },
};
