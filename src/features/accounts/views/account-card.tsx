// An account as a coloured bank card; the way to its page.
import { Button } from 'react-aria-components/Button';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { KeyFigure } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { gradientCss, heroGradient, useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { accountColor } from '../logic/account-color.ts';
import { detectBank, keeperLabel } from '../logic/banks.ts';
import { cardTail } from '../logic/card-number.ts';
import { AccountMarks } from './account-marks.tsx';
import { BankLogo } from './bank-logo.tsx';
import { useHeldText } from './held-text.ts';

/**
 * The id becomes the last part of the path. The promise is dropped on purpose with void, as a
 * press handler has nothing to do after the navigation.
 */
const openAccountDetail = (accountId: string) => void pushRoute(`/app/accounts/${accountId}`);

/**
 * The button is an empty layer over the whole card and a sibling of the content, not its parent,
 * so marks and text are not nested in a button. Having no text of its own, it needs the aria-label
 * to be announced by the account's name.
 */
export function AccountCard({ account }: { account: HesabBanki }) {
  const t = useTexts();
  const text = useHeldText(account.id);
  const bank = detectBank(account.bank);
  // One colour feeds both the gradient and the shadow, which mixes 30% of it with transparency, so
  // the two change together. Text takes onGradient from the same gradient to match its background.
  const color = accountColor(account);
  const gradient = heroGradient(useColors(), color);
  // When this is empty the bottom row shows only the keeper label. The digits stand in a
  // left-to-right bdi, because a right-to-left language could otherwise reorder their groups.
  const tail = cardTail(account.shomareCard, useLanguage());
  return (
    <div
      className="relative h-full rounded-20"
      style={{
        background: gradientCss(gradient),
        color: gradient.onGradient,
        boxShadow: `0 10px 20px color-mix(in srgb, ${color} 30%, transparent)`,
      }}
    >
      <Button
        aria-label={account.name}
        className="absolute inset-0 rounded-20"
        onPress={() => {
          tick();
          openAccountDetail(account.id);
        }}
      />
      <div className="stretched-button-content relative flex h-full min-h-138 flex-col p-18">
        <div className="flex items-start gap-6">
          <span className="line-clamp-2 whole-words text-body-large font-bold">{account.name}</span>
          <AccountMarks account={account} />
          <BankLogo bank={bank} size={22} />
        </div>
        <div className="mt-auto pt-8">
          <KeyFigure of="card" text={text} />
        </div>
        <p className="flex flex-wrap justify-between gap-x-8 pt-6 text-label-small">
          <span>{keeperLabel(t, account)}</span>
          {tail && (
            <bdi className="text-label-medium tracking-[0.09rem]" dir="ltr">
              {tail}
            </bdi>
          )}
        </p>
      </div>
    </div>
  );
}
