// What the banks charge for a transfer, in tomans.
export const transferFees = {
  card: (toman: number): number => 900 + Math.max(Math.ceil(toman / 1e6) - 1, 0) * 320,
  paya: (toman: number): number => Math.min(Math.max(toman * 0.0001, 300), 7500),
  satna: (toman: number): number => Math.min(Math.max(toman * 0.0002, 2800), 35_000),
} as const;

/** By card, in rials. */
export const usualFee = (rials: number): number => transferFees.card(Math.abs(rials) / 10) * 10;

/** Banks differ: no more than the dearest way would cost, and little beside the sum. Both in rials. */
export function isFee(fee: number, rials: number): boolean {
  const toman = Math.abs(rials) / 10;
  const most = Math.max(...Object.values(transferFees).map((feeOf) => feeOf(toman))) * 10;
  return fee > 0 && fee <= most && (fee <= Math.abs(rials) / 100 || fee === usualFee(rials));
}
