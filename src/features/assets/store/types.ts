// The types of assets that the person added and prices by hand. They live on the server, so they change only with it.
import { atom } from 'jotai';
import type { TypeTerms } from '#core/model/assets/type-terms.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, textOf } from '#core/model/json.ts';
import { readAmount } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { assetTypesProvider, priceBoardProvider } from '#core/money/assets.ts';
import { type Attempt, accepted, apiPath, changeThenRenew, post, sendEdit } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { requestSync, syncFresh } from '#core/storage/index.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo, pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { formOfType, type TypeForm } from '../logic/type-form.ts';

/** All types that can be chosen, the person's own first. */
export const offeredTypesProvider = atom((get) => {
  const deleted = get(pendingDeletionIdsProvider);
  const types = get(assetTypesProvider).filter(({ id }) => !deleted.has(id));
  // The server puts what was changed last at the end: a new price would move its type away.
  const own = types.filter(({ isPublic }) => !isPublic).sort((a, b) => a.name.localeCompare(b.name, 'fa'));
  return [...own, ...types.filter(({ isPublic }) => isPublic)];
});

export const ownTypesProvider = atom((get) => get(offeredTypesProvider).filter(({ isPublic }) => !isPublic));

const bodyOf = ({ name, unit, category, decimals, price }: TypeForm): TypeTerms => ({
  name: name.trim(),
  category,
  unit: unit.trim(),
  meghdarPrecision: decimals,
  currentPrice: readAmount(price) > 0 ? price : null,
});

const renewTypes = () => appStore().set(priceBoardProvider, 'now');

/**
 * Completes with the id of the new type.
 * @param opId names the attempt: a second tap after silence makes no second type
 */
export async function createType(form: TypeForm, attempt: Attempt): Promise<string> {
  const readId = (answer: unknown) => textOf(docOf(answer).id);
  // One that was made in spite of a failure must be in sight before it is made again.
  return changeThenRenew(post(readId, '/daraei/type', bodyOf(form), attempt), renewTypes);
}

/** @param opened as it was when the person began; of one that was only just made no more than its id is known */
export async function saveType(opened: AssetType | string, form: TypeForm, signal: AbortSignal): Promise<void> {
  const send = (id: string, body: object) =>
    post(accepted, apiPath`/daraei/type/edit/${id}`, body, { opId: newId(), signal });
  const answer =
    typeof opened === 'string'
      ? send(opened, bodyOf(form))
      : sendEdit(opened, bodyOf(formOfType(opened)), bodyOf(form), (body) => send(opened.id, body));
  await changeThenRenew(answer, renewTypes);
  // What was bought of it carries a copy of the type.
  requestSync({ now: true });
}

/** With it goes what was bought and sold of it, or moves to the type that takes its place. */
export function deleteType({ id, name }: AssetType, replacementId: string | null) {
  deleteWithUndo({
    ids: [id],
    message: tr(`نوع «${name}» حذف شد`, `Type “${name}” was deleted`, `تم حذف النوع «${name}»`),
    detail: replacementId
      ? tr(
          'دارایی‌ها به نوعِ دیگر منتقل می‌شوند',
          'Assets will be moved to the other type',
          'سيتم نقل الأصول إلى النوع الآخر',
        )
      : typeAndDealsGoText(),
    async commit() {
      // A purchase that still waits here would come back without its type.
      await syncFresh();
      const path = apiPath`/daraei/type/delete-with-replace/${id}`;
      const answer = await post(accepted, path, { replacementTypeId: replacementId }, { opId: newId() });
      if (!answer.ok) {
        const title = tr('حذف نوع دارایی ناموفق بود', 'Deleting the asset type failed', 'فشل حذف نوع الأصل');
        showToast({ kind: 'danger', title });
        return;
      }
      await Promise.all([appStore().set(priceBoardProvider, 'now'), syncFresh()]);
    },
  });
}

const typeAndDealsGoText = () =>
  tr(
    'دارایی‌ها و فروش‌های این نوع هم حذف می‌شوند',
    'This type’s assets and sales are deleted too',
    'ستُحذف أصول ومبيعات هذا النوع أيضًا',
  );
