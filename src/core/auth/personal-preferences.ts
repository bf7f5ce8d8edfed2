// Which preferences belong to the phone, as the beginnings of their keys. All others are a person's: they go when that
// person logs out, and before somebody else gets in.

const ofThePhone = ['pref.language', 'pref.themeMode', 'devicePerm.', 'biometric.', 'session.'];

export const isPersonal = (key: string) => !ofThePhone.some((beginning) => key.startsWith(beginning));
