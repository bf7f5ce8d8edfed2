// The sheets of the market, from anywhere; their code is fetched then.
import type { AssetType } from '#core/model/records/asset-type.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/** Everything that is known of one type of asset: its price and how that came to be, and what is held of it. */
export async function openAsset(typeId: string): Promise<void> {
  const { AssetSheet } = await import('./asset/asset-sheet.tsx');
  return showAppSheet<void>(() => <AssetSheet typeId={typeId} />);
}

/**
 * Lets the person choose one of these types. Completes with its code, or with nothing.
 * @param chosen codes that are marked and cannot be chosen again
 */
export async function chooseAsset(types: readonly AssetType[], chosen: ReadonlySet<string>) {
  const { AssetChooserSheet } = await import('./asset-chooser-sheet.tsx');
  return showAppSheet<string>(() => <AssetChooserSheet chosen={chosen} types={types} />);
}
