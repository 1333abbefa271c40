import type { MeshPhysicalMaterial } from 'three'
import type { StudioLight } from './studio-light'

const varyings = /* glsl */ `
varying vec3 vBeadPoint;
varying vec3 vBeadNormal;
varying vec3 vBeadRay;
varying vec3 vBeadSide;
varying vec3 vBeadHole;
`

const vertexCode = /* glsl */ `
#include <project_vertex>
mat3 turnOfBead = mat3(instanceMatrix);
vBeadPoint = position;
vBeadNormal = normal;
vBeadRay = ((instanceMatrix * vec4(position, 1.0)).xyz - cameraPosition) * turnOfBead;
vBeadSide = turnOfBead[0];
vBeadHole = turnOfBead[1];
`

/**
 * Refracts the view ray where it enters the bead, and follows it to the hole or to the opposite wall. The colour is
 * deeper the longer the way through the glass is. Lengths are scaled to a bead 1.6 mm thick.
 */
const refractionCode = /* glsl */ `
vec3 lightInGlass(const in vec3 tint) {
  mat3 turnOfBead = mat3(vBeadSide, vBeadHole, cross(vBeadSide, vBeadHole));
  vec3 ray = refract(normalize(vBeadRay), normalize(vBeadNormal), 1.0 / 1.5);
  vec2 start = vBeadPoint.xz;
  float slope = max(dot(ray.xz, ray.xz), 0.0001);
  float approach = dot(start, ray.xz);
  float aside = dot(start, start) - approach * approach / slope;
  float holeRadius = 0.25 * beadDiameter;
  float wallRadius = 0.5 * beadDiameter;
  bool hit = aside < holeRadius * holeRadius && approach < 0.0;
  float near = (-approach - sqrt(max(holeRadius * holeRadius - aside, 0.0) * slope)) / slope;
  float far = (-approach + sqrt(max(wallRadius * wallRadius - aside, 0.0) * slope)) / slope;
  float s = 1.0 - sqrt(max(aside, 0.0)) / holeRadius;

  vec2 wall = normalize(start + ray.xz * far);
  vec2 hole = normalize(start + ray.xz * near);
  vec3 mirrored = turnOfBead * reflect(ray, vec3(hole.x, 0.0, hole.y));
  vec3 sun = normalize(towardsKeyLight);
  float glow = pow(0.5 - 0.5 * dot(turnOfBead * vec3(wall.x, 0.0, wall.y), sun), 3.0);
#ifdef LINED
  vec3 light = hit
    ? 2.2 * reflected(mirrored, 0.3) + 0.37 + 5.1 * pow(max(dot(mirrored, sun), 0.0), 10.0)
    : vec3(0.17 + 0.85 * glow);
  float way = hit ? 2.0 * near : far;
#else
  vec3 light = (0.3 + 2.4 * glow + 0.3 * reflected(turnOfBead * ray, 0.4))
    * (hit ? mix(0.25, 1.25, smoothstep(0.1, 0.8, s)) : 0.6);
  float way = hit ? 1.9 * near : far;
#endif
  return 0.85 * light * pow(max(tint, 0.006), vec3(clamp(way * 1.6 / beadDiameter, 0.25, 2.0)));
}
`

const reflectionCode = /* glsl */ `
uniform float beadDiameter;
uniform vec3 towardsKeyLight;
vec3 reflected(const in vec3 direction, const in float roughness) {
  return textureLod(envMap, envMapRotation * direction, roughnessToMip(roughness)).rgb;
}
`

/**
 * Makes an opaque material look like transparent glass. Real transparency takes three times as long to render, hides
 * beads behind each other and darkens their colours.
 */
export function addGlassShader(
  material: MeshPhysicalMaterial,
  { beadDiameter, towardsKeyLight }: StudioLight,
  isLined: boolean,
): void {
  if (isLined) material.defines = { ...material.defines, LINED: '' }
  material.onBeforeCompile = (shader) => {
    shader.uniforms.beadDiameter = beadDiameter
    shader.uniforms.towardsKeyLight = { value: towardsKeyLight }
    shader.vertexShader = varyings + shader.vertexShader.replace('#include <project_vertex>', vertexCode)
    shader.fragmentShader = shader.fragmentShader
      .replace('void main() {', `${varyings}${reflectionCode}${refractionCode}void main() {`)
      .replace(
        '#include <emissivemap_fragment>',
        'totalEmissiveRadiance += lightInGlass(diffuseColor.rgb);\ndiffuseColor.rgb *= 0.15;',
      )
  }
}
