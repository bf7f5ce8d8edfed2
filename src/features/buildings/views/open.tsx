// Opens the sheets of buildings from anywhere; their code comes with the first one.
import type {
  Building,
  BuildingCategory,
  BuildingTransaction,
  BuildingUnit,
  RecurringCharge,
  UnitShare,
} from '#core/model/records/building.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { buildingById } from '../store/buildings.ts';
import type { DeclaredShare, Reviewed } from '../store/payments.ts';

/** @param building the one to change; a new one without it */
export async function openBuildingForm(building?: Building): Promise<void> {
  // The import settles before the sheet is shown. If the code cannot be loaded, the promise
  // rejects here and no sheet opens; once loaded, the module is reused by later calls. The other
  // functions here work the same way.
  const { BuildingFormSheet } = await import('./list/building-form-sheet.tsx');
  await showAppSheet(() => <BuildingFormSheet building={building} />);
}

/**
 * Without a unit the form proposes a new one with its own id and number. Only with a unit does it
 * show the sections for owner and resident.
 */
export async function openUnitForm(buildingId: string, unit?: BuildingUnit): Promise<void> {
  const { UnitFormSheet } = await import('./units/unit-form-sheet.tsx');
  await showAppSheet(() => <UnitFormSheet buildingId={buildingId} unit={unit} />);
}

export async function openCategoryForm(buildingId: string, category?: BuildingCategory): Promise<void> {
  const { CategoryFormSheet } = await import('./finance/category-form-sheet.tsx');
  await showAppSheet(() => <CategoryFormSheet buildingId={buildingId} category={category} />);
}

export async function openTransactionForm(buildingId: string, transaction?: BuildingTransaction): Promise<void> {
  const { TransactionFormSheet } = await import('./finance/transaction-form-sheet.tsx');
  await showAppSheet(() => <TransactionFormSheet buildingId={buildingId} transaction={transaction} />);
}

export async function openRecurringForm(buildingId: string, charge?: RecurringCharge): Promise<void> {
  const { RecurringFormSheet } = await import('./finance/recurring-form-sheet.tsx');
  await showAppSheet(() => <RecurringFormSheet buildingId={buildingId} charge={charge} />);
}

/** What each unit owes of a transaction. */
export async function openShares(buildingId: string, transaction: BuildingTransaction): Promise<void> {
  const { SharesSheet } = await import('./finance/shares-sheet.tsx');
  await showAppSheet(() => <SharesSheet buildingId={buildingId} transaction={transaction} />);
}

export async function openRejection(of: Reviewed, share: UnitShare): Promise<void> {
  const { RejectionSheet } = await import('./finance/rejection-sheet.tsx');
  await showAppSheet(() => <RejectionSheet of={of} share={share} />);
}

/** @param shares at least one */
export async function openDeclaration(shares: readonly DeclaredShare[]): Promise<void> {
  // The sheet takes the shares as its starting list and shortens its own copy as payments are
  // recorded. The caller's array stays as it is.
  const { DeclarationSheet } = await import('./payments/declaration-sheet.tsx');
  await showAppSheet(() => <DeclarationSheet opened={shares} />);
}

/**
 * The steps after the sheet depend on showAppSheet settling only when the sheet is done; the store
 * is then asked for the building as the handover left it. Someone who closes the sheet without
 * handing over still has the building and stays where they are. The store is read directly because
 * this is no component and cannot use hooks.
 */
export async function openHandover(building: Building): Promise<void> {
  const { HandoverSheet } = await import('./building/handover-sheet.tsx');
  await showAppSheet(() => <HandoverSheet building={building} />);
  // Who handed it over and owns or rents nothing there has no page of it any more.
  if (!appStore().get(buildingById(building.id))) goToRoute('/app/buildings');
}
