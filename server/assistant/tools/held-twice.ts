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

type Holding = Pick<
  ReturnType<ReturnType<typeof belongings>['portfolioAt']>['holdings'][number],
  'typeId' | 'quantity'
>;

/** The account on which just as much lies. */
export function accountWithSame(basis: Basis, { typeId, quantity }: Holding) {
  const amounts = new Map(
    basis.recordsOf('hesab-banki', HesabBanki).map((one) => [one.id, readAmount(one.mojodiArzi)]),
  );
  return accountsIn(basis, typeId).find(({ id }) => quantity > 0 && amounts.get(id) === quantity);
}

/** @param total in which they stand twice, in rials */
export function heldTwice(basis: Basis, total: number): HeldTwice {
  const { db, owner, now, t, money, language } = basis;
  const found = belongings(db, owner, now)
    .portfolioAt(now)
    .holdings.flatMap((holding) => {
      const account = accountWithSame(basis, holding);
      return account ? [{ typeId: holding.typeId, value: holding.value, account: account.name }] : [];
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
