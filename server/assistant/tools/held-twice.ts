// The same dollars may stand in the books as an account and among the assets. The pages add up both, and so do the totals here;
// whoever reads them is told.
import { readAmount } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountsIn } from './accounts.ts';

/** @param total of which they are a part, in rials */
export function heldTwice(basis: Basis, total: number): string | undefined {
  const { db, owner, now, t, money, language, recordsOf } = basis;
  const amounts = new Map(recordsOf('hesab-banki', HesabBanki).map((one) => [one.id, readAmount(one.mojodiArzi)]));
  const found = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.flatMap(({ typeId, quantity, value }) => {
      const account = accountsIn(basis, typeId).find(({ id }) => quantity > 0 && amounts.get(id) === quantity);
      return account ? [{ typeId, value, account: account.name }] : [];
    });
  const [first] = found;
  if (!first) return;
  const type = findType(db, owner, first.typeId);
  const name = tradedName(AssetType.read(type ? sentType(type) : {}).name, language);
  const rest = money.ofRials(total - found.reduce((sum, { value }) => sum + value, 0));
  return t(
    `«${name}» هم در حساب «${first.account}» و هم در دارایی‌هاست. اگر همان پول است، جمع درست ${rest} است.`,
    `“${name}” counts both on the account “${first.account}” and among your assets. If that is the same money, the total is ${rest}.`,
    `«${name}» محسوب في حساب «${first.account}» وضمن الأصول أيضًا. إن كان المال نفسه فالمجموع ${rest}.`,
  );
}
