// For developers: sends the phone a text message and plays what its settings say about reading them.
import { useEffect, useState } from 'react';
import { now } from '#core/platform/phone.ts';
import { sms } from '#core/platform/sms.ts';
import { followSmsReading, playedPhone, smsReading } from '#core/platform/sms-inbox.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';

/**
 * The message to be sent lives in this component, but what the switches and the maker show comes
 * from `reading`. Their handlers change playedPhone alone, and the new value comes back through
 * followSmsReading; without that effect they would seem stuck.
 */
export function PhoneMessages() {
  const [address, setAddress] = useState('BANKX');
  const [body, setBody] = useState('برداشت 150,000 ریال مانده 2,000,000 ریال');
  // The function itself is handed over, so the settings are read once for the first render and not
  // on each one.
  const [reading, setReading] = useState(smsReading);
  // Each notice reads the settings afresh. What followSmsReading returns becomes the clean-up of
  // the effect, so the listening ends with the component.
  useEffect(() => followSmsReading(() => setReading(smsReading())), []);
  return (
    <div className="flex flex-col gap-12">
      <AppTextField label="From" onChanged={setAddress} textDirection="ltr" value={address} />
      <AppTextField label="Text" maxLines={6} minLines={2} onChanged={setBody} value={body} />
      <AppButton
        disabled={!address.trim() || !body.trim()}
        label="Send to this phone"
        onPress={() => sms.deliver({ address, body, date: now() })}
      />
      <SwitchRow
        onChanged={playedPhone.setSupported}
        title="Apps can read messages on this phone"
        value={reading.isSupported}
      />
      <SwitchRow
        onChanged={(isAllowed) => playedPhone.allow(isAllowed ? 'granted' : 'denied')}
        title="Varnu may read them"
        value={reading.canRead}
      />
      <AppTextField
        label="Maker of the phone (Xiaomi and others end what runs in the background)"
        onChanged={playedPhone.setMaker}
        textDirection="ltr"
        value={reading.maker}
      />
    </div>
  );
}
