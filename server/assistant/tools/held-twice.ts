// The same dollars may stand in the books as an account and among the assets. The pages add up both; a total that is told counts
// them once, and says so.
import { readAmount } from '#core/model/money.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { tradedName } from '#core/model/traded-names.ts';
import { belongings } from '#server/features/market/portfolio.ts';
import { findType, sentType } from '#server/features/market/types.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { accountsIn } from './accounts.ts';

export interface HeldTwice {
  readonly rials: number;
  readonly text: string;
}

/** @param total in which they stand twice, in rials */
export function heldTwice(basis: Basis, total: number): HeldTwice {
  const { db, owner, now, t, money, language, recordsOf } = basis;
  const amounts = new Map(recordsOf('hesab-banki', HesabBanki).map((one) => [one.id, readAmount(one.mojodiArzi)]));
  const found = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.flatMap(({ typeId, quantity, value }) => {
      const account = accountsIn(basis, typeId).find(({ id }) => quantity > 0 && amounts.get(id) === quantity);
      return account ? [{ typeId, value, account: account.name }] : [];
    });
  const [first] = found;
  if (!first) return { rials: 0, text: '' };
  const type = findType(db, owner, first.typeId);
  const name = tradedName(AssetType.read(type ? sentType(type) : {}).name, language);
  const both = money.ofRials(total);
  return {
    rials: found.reduce((sum, { value }) => sum + value, 0),
    text: t(
      `«${name}» هم در حساب «${first.account}» و هم در دارایی‌هاست و اینجا یک بار حساب شده؛ با هر دو ${both} می‌شود.`,
      `“${name}” stands both on the account “${first.account}” and among your assets, and is counted once here. With both it comes to ${both}.`,
      `«${name}» موجود في حساب «${first.account}» وضمن الأصول أيضًا، وحُسب هنا مرة واحدة. بحسابهما معًا: ${both}.`,
    ),
  };
}
