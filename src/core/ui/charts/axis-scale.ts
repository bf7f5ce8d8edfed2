// Round steps for a value axis, and the decimals they need.

/** The round number nearest to a rough step: 1, 2, 2.5 or 5 times a power of ten. */
export function niceStep(rough: number): number {
  // Written as a negated comparison so that NaN is caught too, along with zero and negatives.
  if (!(rough > 0) || !Number.isFinite(rough)) return 1;
  const power = 10 ** Math.floor(Math.log10(rough));
  const share = rough / power;
  // For 160 the power is 100 and the share 1.6, which gives 200; 140 has 1.4 and gives 100.
  const round = share < 1.5 ? 1 : share < 2.25 ? 2 : share < 3.5 ? 2.5 : share < 7.5 ? 5 : 10;
  return round * power;
}

const mostDecimals = 12;

export function decimalsForStep(step: number): number {
  if (!(step > 0) || !Number.isFinite(step)) return 0;
  for (let decimals = 0; decimals < mostDecimals; decimals++) {
    const scaled = step * 10 ** decimals;
    // The tolerance is relative, as tiny steps would otherwise pass as 0. For 0.025 the tries are
    // 0.025, 0.25, 2.5 and 25, so 3 decimals.
    if (Math.abs(scaled - Math.round(scaled)) < scaled * 1e-6) return decimals;
  }
  return mostDecimals;
}

export interface AxisTicks {
  readonly step: number;
  readonly ticks: readonly number[];
}

const mostTicks = 19;

export function niceTicks(one: number, other: number): AxisTicks {
  if (!Number.isFinite(one) || !Number.isFinite(other)) return { step: 1, ticks: [] };
  const [min, max] = [Math.min(one, other), Math.max(one, other)];
  // Equal ends have no span: 10 and 10 take 1, a tenth of the value, and 0 and 0 fall through to
  // 1.
  const span = max - min || Math.abs(min) * 0.1 || 1;
  const step = niceStep(span / 5);
  const decimals = decimalsForStep(step);
  const ticks: number[] = [];
  for (
    let value = Math.ceil(min / step) * step;
    value <= max + step * 1e-9 && ticks.length < mostTicks;
    value += step
  ) {
    // Repeated adding gathers floating-point error; rounding to the step's decimals removes it.
    ticks.push(Number(value.toFixed(decimals)));
  }
  return { step, ticks };
}
