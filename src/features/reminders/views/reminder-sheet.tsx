// The frame of both reminder forms: the title of the reminder, what else is asked, and saving.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { saySaved, titleLabel } from './texts.ts';

interface ReminderSheetProps {
  heading: string;
  title: string;
  onTitled: (title: string) => void;
  keep: () => Promise<unknown>;
  children: ReactNode;
}

export function ReminderSheet({ heading, title, onTitled, keep, children }: ReminderSheetProps) {
  const t = useTexts();
  return (
    <FormSheet missing={[!title.trim() && titleLabel(t)]} onSaved={() => saySaved(t)} save={keep} title={heading}>
      <AppTextField label={titleLabel(t)} onChanged={onTitled} required value={title} />
      {children}
    </FormSheet>
  );
}
