Pod::Spec.new do |s|
  s.name = 'TavoraAudio'
  s.version = '1.0.0'
  s.summary = "What expo-audio's playlist lacks"
  s.author = 'Tavora'
  s.homepage = 'https://example.org'
  s.license = 'MIT'
  s.source = { git: '' }
  s.platforms = { ios: '16.4' }
  s.swift_version = '5.9'
  s.static_framework = true
  s.source_files = '*.swift'
  s.dependency 'ExpoModulesCore'
  s.pod_target_xcconfig = { 'DEFINES_MODULE' => 'YES' }
end
