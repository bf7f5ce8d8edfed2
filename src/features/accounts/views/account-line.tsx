// An account in a list of a guided flow: its bank's mark, its name, and what belongs to it there.
import type { ReactNode } from 'react';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useTexts } from '#core/state/language.ts';
import { bankLabel, detectBank } from '../logic/banks.ts';
import { BankLogo } from './bank-logo.tsx';

export interface AccountLineProps {
  account: HesabBanki;
  children?: ReactNode;
}

export function AccountLine({ account: { name, bank }, children }: AccountLineProps) {
  const t = useTexts();
  const type = detectBank(bank);
  return (
    <div className="flex min-h-44 items-center gap-12">
      <BankLogo bank={type} size={32} />
      <span className="line-clamp-2 whole-words text-body font-extrabold">{name || bankLabel(t, type)}</span>
      {children}
    </div>
  );
}
