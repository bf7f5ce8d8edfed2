/*
 * Shows the code field in three states: one that can be filled and marked as wrong by buttons, one
 * that is rejected from the start and one that is disabled.
 */
import { useState } from 'react';
import { AppButton } from '../buttons/app-button.tsx';
import { OtpCodeField } from './otp-code-field.tsx';

export const SixDigits = () => {
  const [code, setCode] = useState('');
  // The last six digits of the clock make each press a new code; the field ignores a source equal
  // to the last one.
  const [received, setReceived] = useState('');
  const [hasError, setHasError] = useState(false);
  return (
    <div className="flex flex-col items-center gap-12">
      <OtpCodeField codeSource={received} hasError={hasError} length={6} onChanged={setCode} />
      <output className="text-caption">{code}</output>
      <div className="flex flex-wrap justify-center gap-10">
        <AppButton
          label="message arrives"
          onPress={() => setReceived(`${Date.now()}`.slice(-6))}
          size="sm"
          variant="light"
        />
        <AppButton label="wrong" onPress={() => setHasError(!hasError)} size="sm" variant="light" />
      </div>
    </div>
  );
};

/**
 * The source has as many digits as there are boxes, so they fill on their own.
 */
export const Rejected = () => <OtpCodeField codeSource="12345" hasError length={5} onChanged={() => {}} />;
export const Disabled = () => <OtpCodeField enabled={false} length={5} onChanged={() => {}} />;
