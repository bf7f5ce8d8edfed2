// The mark of a bank on a small white tile; a bank building where no bank is known.
import { Icon } from '#core/ui/icons/icon.tsx';
import { type BankType, bankBrandColor } from '../logic/banks.ts';
import { bankMarks } from './bank-marks.ts';

export interface BankLogoProps {
  bank: BankType | undefined;
  /** In px at normal text size; the tile around it is half as large again. */
  size: number;
  /** White without it. */
  background?: string;
}

export function BankLogo({ bank, size, background = 'var(--color-white)' }: BankLogoProps) {
  const color = bankBrandColor(bank);
  return (
    <span
      aria-hidden="true"
      className="inline-flex shrink-0 rounded-12 shadow-[0_3px_8px_-3px_rgb(0_0_0/0.12)]"
      style={{ background, padding: `${(size * 0.26) / 16}rem` }}
    >
      {bank ? (
        <svg aria-hidden="true" style={{ width: `${size / 16}rem`, height: `${size / 16}rem` }} viewBox="0 0 24 24">
          <rect fill={color} height="24" rx="7" width="24" />
          <path
            d={bankMarks[bank]}
            fill="none"
            stroke="#fff"
            strokeLinecap="round"
            strokeLinejoin="round"
            strokeWidth="1.7"
          />
        </svg>
      ) : (
        <Icon color={color} name="account_balance" size={size} />
      )}
    </span>
  );
}
