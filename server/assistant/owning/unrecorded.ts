// What nobody wrote down is said to be missing, and what has no price is asked for it: only where nobody else knows an answer.
import type { Basis } from '#server/features/plan/basis.ts';
import { accountsOf } from '../tools/accounts.ts';
import { spelled } from '../words/spelling.ts';
import type { Frame } from './frame.ts';
import { type Told, told } from './told.ts';

/** As plain words name it: "ارزش «مغازه» ما چقدر است؟". */
const ofBelongings = /^(?:(?:ارزش|اگر|چقدر) «([^»]+)»|«([^»]+)» (?:ما |را [^؟]*خریدیم))/u;
const ofMoney = /^پول (.+?) به [^«]*«([^»]+)» می[\s‌]?رسد/u;

const missing = ({ t }: Basis, name: string) =>
  told(
    t(
      `«${name}» در دارایی‌هایت ثبت نشده است.`,
      `“${name}” is not recorded among what you own.`,
      `«${name}» غير مسجل ضمن ما تملكه.`,
    ),
    [],
  );

/** "پول پس‌انداز به کولر گازی می‌رسد؟" */
function purse(basis: Basis, { reading }: Frame, [, from = '', need = '']: RegExpMatchArray): Told {
  const { t, money } = basis;
  const ids = reading.pieces.flatMap(({ named, parts }) =>
    [...named, ...parts].flatMap(({ kind, id }) => (kind === 'account' ? id : [])),
  );
  const account = accountsOf(basis).find(({ id, name }) => ids.includes(id) || spelled(name) === spelled(from));
  if (!account)
    return told(
      t(`حسابی به نام «${from}» نداری.`, `You have no account called “${from}”.`, `لا حساب لديك باسم «${from}».`),
      [],
      'list_accounts',
    );
  const sum = money.ofRials(account.rials);
  return {
    ...told(
      t(
        `در «${account.name}» ${sum} داری. «${need}» چقدر است؟`,
        `“${account.name}” holds ${sum}. What does “${need}” cost?`,
        `في «${account.name}» ${sum}. كم سعر «${need}»؟`,
      ),
      [],
      'list_accounts',
    ),
    isAsking: true,
  };
}

export function unrecorded(basis: Basis, frame: Frame): Told | undefined {
  const { text } = frame.reading;
  const asked = text.match(ofMoney);
  if (asked) return purse(basis, frame, asked);
  if (frame.subjects.length > 0 || frame.signs.has('wealth')) return;
  const [, after, first] = text.match(ofBelongings) ?? [];
  const name = after ?? first;
  return name ? missing(basis, name) : undefined;
}
