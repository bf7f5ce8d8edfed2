/*
 * Shows the fields that give a record its colour and icon, and a wizard of three steps in a sheet.
 * The values live in local state alone, and saving does nothing.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { AppTextField } from '../fields/app-text-field.tsx';
import { ColorField } from '../fields/color-field.tsx';
import { IconField } from '../fields/icon-field.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { StepWizardSheet } from '../pages/step-wizard-sheet.tsx';

/**
 * The icon field is drawn in the chosen colour, so a change in the colour field shows in both.
 */
export const ColorAndIcon = () => {
  const t = useTexts();
  // The second colour field writes here too, but its own value is fixed.
  const [color, setColor] = useState('#F79009');
  const [icon, setIcon] = useState('piggy-bank');
  return (
    <div className="flex flex-col gap-16">
      <IconField color={color} iconKey={icon} label={t('آیکن', 'Icon', 'الأيقونة')} onChanged={setIcon} />
      <ColorField label={t('رنگ', 'Color', 'اللون')} onChanged={setColor} value={color} />
      <ColorField label={t('رنگ', 'Color', 'اللون')} onChanged={setColor} value="#123456" />
    </div>
  );
};

/**
 * Holds the name itself, so the text lasts while the steps change.
 */
function SampleWizard() {
  const t = useTexts();
  const [name, setName] = useState('');
  const title = t('قسط', 'Installment', 'قسط');
  // Called anew on each render, so that missing follows the name: the first step lists the title
  // until something is typed, the others list nothing.
  const step = (subtitle: string, missing: readonly string[] = []) => ({
    title,
    subtitle,
    missing,
    builder: () => <AppTextField label={title} onChanged={setName} value={name} />,
  });
  return (
    <StepWizardSheet
      save={async () => {}}
      steps={[step('1', name ? [] : [title]), step('2'), step('3')]}
      title={t('قسط تازه', 'New installment', 'قسط جديد')}
    />
  );
}

export const Wizard = () => (
  <AppButton id="wizard" label="wizard" onPress={() => showAppSheet(() => <SampleWizard />)} variant="light" />
);
